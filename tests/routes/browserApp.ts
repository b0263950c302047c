import { setTimeout } from 'node:timers/promises';

import type { Page, Request } from 'playwright-core';

import { routeParents } from '#/core/navigation/routes';
import type { RootState } from '#/root/store/rootReducer';

import type { RunningApp } from './types';

const POLL_INTERVAL = 40;
const IDLE_POLLS = 3;
const TIME_LIMIT = 20_000;
/** Stays set after the player has closed, until the next one opens. */
const LINGERING_FLAG = 'SCORM_ONLINE_PROGRESS_LOADING';

/** The app exposes neither its store nor its navigator, so they are read from React's tree. */
const FIND_APP = `(() => {
  const root = document.getElementById('root');
  const app = {};
  const fibers = [root[Object.keys(root).find(key => key.startsWith('__reactContainer'))].stateNode.current];
  for (const { memoizedProps: props, child, sibling } of fibers) {
    if (props?.store?.dispatch) app.store = props.store;
    if (props?.value?.resetRoot) return { ...app, navigator: props.value };
    fibers.push(...[child, sibling].filter(Boolean));
  }
})()`;

/** Transitions and fades run on inline styles. Half-faded text would fail the contrast check. */
const GET_LOOK = `[...document.querySelectorAll('[style*=opacity], [style*=transform]')]
  .map(({ style }) => style.opacity + style.transform).join() + document.body.innerText.length`;

const poll = async (getPending: () => Promise<string[]>, idlePolls = 1) => {
  const deadline = Date.now() + TIME_LIMIT;
  for (let idle = 0; ; await setTimeout(POLL_INTERVAL)) {
    const pending = await getPending();
    idle = pending.length > 0 ? 0 : idle + 1;
    if (idle === idlePolls) return;
    if (idle === 0 && Date.now() > deadline) throw new Error(`Still waiting for ${pending.join(', ')}`);
  }
};

/** Drives the app in a page without reloading it. */
export const controlApp = (page: Page) => {
  const requests = new Set<Request>();
  page.on('request', request => ['fetch', 'xhr'].includes(request.resourceType()) && requests.add(request));
  page.on('requestfinished', request => requests.delete(request));
  page.on('requestfailed', request => requests.delete(request));
  page.on('load', () => requests.clear());

  const call = <Result = void>(method: string, ...args: unknown[]) =>
    page.evaluate<Result>(`${FIND_APP}.${method}(...${JSON.stringify(args)})`);

  const getLoadingFlags = async () =>
    Object.entries(await page.evaluate<RootState['flags']>(`${FIND_APP}.store.getState().flags`))
      .filter(([name, value]) => value === true && name.endsWith('_LOADING') && name !== LINGERING_FLAG)
      .map(([name]) => name);

  const app: RunningApp = {
    open: (name, ...[params]) => {
      let route: { screen: string; params: unknown } = { screen: name, params: params ?? {} };
      for (const parent of [...(routeParents[name] ?? [])].reverse())
        route = { screen: parent, params: route };
      return call('navigator.navigate', route.screen, route.params, { pop: true });
    },
    dispatch: action => call('store.dispatch', action),
    untilText: text => page.getByText(text).filter({ visible: true }).first().waitFor(),
    press: text => page.getByText(text).filter({ visible: true }).first().click(),
    type: (label, text) => page.getByLabel(label).fill(text),
    untilState: isReached => poll(async () => (isReached(await call('store.getState')) ? [] : ['a state'])),
  };

  return {
    ...app,
    resetTo: async (name: string) => {
      // The sign-in checks refuse to be reset.
      await call('navigator.dispatch', { type: 'POP_TO_TOP' });
      await call('navigator.resetRoot', { routes: [{ name }] });
    },
    /** Changes whenever a transition or fade advances. */
    getLook: () => page.evaluate<string>(GET_LOOK),
    /** Waits until nothing is loading or moving. */
    settle: () => {
      let look = '';
      return poll(async () => {
        const previous = look;
        look = await page.evaluate<string>(GET_LOOK);
        const urls = [...requests].map(request => request.url());
        return [...urls, ...(await getLoadingFlags()), ...(look === previous ? [] : ['an animation'])];
      }, IDLE_POLLS);
    },
  };
};
