import '#/platform/testing/nativeModules';
