export { FlatList as SystemFlatList } from 'react-native';
