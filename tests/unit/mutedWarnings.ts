import * as ReactNative from 'react-native';

// React Native warns when a package first reads this deprecated export.
const { warn } = console;
console.warn = () => {};
void ReactNative.InteractionManager;
console.warn = warn;
