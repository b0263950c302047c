import type { RouteProp } from '@react-navigation/native';
import type { StackNavigationOptions, StackScreenProps } from '@react-navigation/stack';
import type { ComponentType } from 'react';

import type { RootParams } from '#/core/navigation/routes';

export type ScreenProps<Name extends keyof RootParams> = StackScreenProps<RootParams, Name>;

export type RouteConfig<Name extends keyof RootParams> = {
  /** Called when the route first opens. Metro inlines requires, so the screen's module is not run before. */
  getComponent: () => ComponentType<ScreenProps<Name>>;
  options?:
    StackNavigationOptions | ((props: { route: RouteProp<RootParams, Name> }) => StackNavigationOptions);
};

/** The screens that a feature adds to the root stack. */
export type Routes = { [Name in keyof RootParams]?: RouteConfig<Name> };

/** The screen or nested navigator that a feature shows in a bottom tab. */
export type TabRoute = { getComponent: () => ComponentType };
