import { createStackNavigator } from '@react-navigation/stack';

import type { RouteConfig, Routes } from '#/core/navigation/routeConfig';
import type { RootParams } from '#/core/navigation/routes';
import { signinRoutes, startUpRoutes } from '#/modules/signin/routes';
import { signupRoutes } from '#/modules/signup/routes';
import { device } from '#/platform/device';

export const Stack = createStackNavigator<RootParams>();

export const signedOutRoutes = { ...signinRoutes, ...signupRoutes };

export const toScreens = (routes: Routes) =>
  // Object.entries loses the link between a name and its config, which `Routes` has already checked.
  (Object.entries(routes) as [keyof RootParams, RouteConfig<keyof RootParams>][]).map(([name, config]) => (
    <Stack.Screen key={name} name={name} {...config} />
  ));

export const startUpScreens = <Stack.Group>{toScreens(startUpRoutes)}</Stack.Group>;

export const signedOutScreens = (
  <Stack.Group screenOptions={{ animation: 'none', gestureEnabled: device.system === 'ios' }}>
    {toScreens(signedOutRoutes)}
  </Stack.Group>
);
