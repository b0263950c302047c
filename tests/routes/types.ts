import type { UnknownAction } from '@reduxjs/toolkit';

import type { NavigationService } from '#/core/navigation/NavigationService';
import type { AppRoutes, RouteName } from '#/core/navigation/routes';
import type { RootState } from '#/root/store/rootReducer';

/** What a sample can do with the app, both in Jest and in the browser. */
export type RunningApp = {
  open: <Name extends RouteName>(
    ...route: Parameters<typeof NavigationService.navigate<Name>>
  ) => Promise<void>;
  dispatch: (action: UnknownAction) => Promise<unknown>;
  untilText: (text: string | RegExp) => Promise<unknown>;
  press: (text: string) => Promise<unknown>;
  /** Replaces the text of the input with this label. */
  type: (label: string, text: string) => Promise<unknown>;
  untilState: (isReached: (state: RootState) => boolean) => Promise<unknown>;
};

type Params<Name extends RouteName> = undefined extends AppRoutes[Name]
  ? { params?: AppRoutes[Name] }
  : { params: AppRoutes[Name] };

type Options = {
  /** Tells several samples of one route apart in the test's title. */
  label?: string;
  /** A text that is on the screen once its data has loaded. */
  shows?: string | RegExp;
  /** Defaults to "learner". */
  username?: string;
  signedOut?: boolean;
  /** Runs before the route opens, for a screen that relies on what an earlier one has loaded. */
  prepare?: (app: RunningApp) => unknown;
  /** Runs on the open route, for content that is hidden at first. */
  reveal?: (app: RunningApp) => unknown;
};

/** One way to open a route. */
export type RouteSample = { [Name in RouteName]: { route: Name } & Params<Name> & Options }[RouteName];
