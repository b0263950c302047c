import { mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

import { exportWeb } from '../exportWeb';

export const EMPTY_DIRECTORY = 'build/web-empty';

const EMPTY_APP = `
  import { NavigationContainer } from '@react-navigation/native';
  import { createStackNavigator } from '@react-navigation/stack';
  import { configureStore, Tuple } from '@reduxjs/toolkit';
  import { registerRootComponent } from 'expo';
  import { Text } from 'react-native';
  import { GestureHandlerRootView } from 'react-native-gesture-handler';
  import { Provider } from 'react-redux';
  import createSagaMiddleware from 'redux-saga';

  const store = configureStore({ reducer: () => ({}), middleware: () => new Tuple(createSagaMiddleware()) });
  const Stack = createStackNavigator();
  const Screen = () => <Text>ready</Text>;

  registerRootComponent(() => (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <Provider store={store}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Only" component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>
    </GestureHandlerRootView>
  ));
`;

/** Takes the app's own transform options, so that both are built alike. */
const METRO_CONFIG = `
  const config = require('expo/metro-config').getDefaultConfig(__dirname);
  const app = require(${JSON.stringify(resolve('metro.config.js'))});
  config.transformer.getTransformOptions = app.transformer.getTransformOptions;
  module.exports = { ...config, watchFolders: [${JSON.stringify(resolve('node_modules'))}] };
`;

/** The baseline: one line of text on the same stack. */
export const exportEmptyApp = () => {
  const project = 'build/emptyApplication';
  const expo = { name: 'empty', slug: 'empty', web: { bundler: 'metro' } };
  mkdirSync(project, { recursive: true });
  writeFileSync(`${project}/package.json`, JSON.stringify({ name: 'empty', main: 'index.js' }));
  writeFileSync(`${project}/app.json`, JSON.stringify({ expo }));
  writeFileSync(`${project}/index.js`, EMPTY_APP);
  writeFileSync(`${project}/metro.config.js`, METRO_CONFIG);
  exportWeb(EMPTY_DIRECTORY, project);
};
