/** ESLint rules against code that type-checks and works in the browser, but not on iOS and Android. */

const BROWSER_GLOBALS = [
  'window',
  'document',
  'navigator',
  'location',
  'history',
  'localStorage',
  'sessionStorage',
  'indexedDB',
  'caches',
  'crypto',
  'matchMedia',
  'getComputedStyle',
  'DOMParser',
  'EventSource',
  'MediaRecorder',
  'IntersectionObserver',
  'MutationObserver',
  'ResizeObserver',
];

const ITERATOR_SOURCES = '/^(keys|values|entries)$/';
const ITERATOR_HELPERS = '/^(map|filter|take|drop|flatMap|reduce|toArray|forEach|some|every|find)$/';

const INSETS = '/^(getBottomSpace|getHorizontalSpace|getStatusBarHeight|statusBarHeight)$/';

const browserOnly = name =>
  `${name} is browser-only. Use it in a .web file, behind a src/platform interface.`;
const missing = (what, alternative) => `Hermes has no ${what}. ${alternative}.`;
const iteratorHelpers = missing('iterator helpers', 'Spread the iterator into an array first');
const unicodeSets = missing('regex flag v', 'Use the flag u');

/** @type {import('eslint').Linter.RulesRecord} */
exports.hermesRules = {
  'no-restricted-globals': [
    'error',
    ...BROWSER_GLOBALS.map(name => ({ name, message: browserOnly(name) })),
    { name: 'Iterator', message: iteratorHelpers },
  ],
  'no-restricted-properties': [
    'error',
    ...['globalThis', 'global', 'self'].flatMap(object =>
      BROWSER_GLOBALS.map(property => ({ object, property, message: browserOnly(property) })),
    ),
    ...['toSorted', 'toReversed', 'toSpliced'].map(property => ({
      property,
      message: missing(property, 'Copy the array, then change the copy'),
    })),
    ...['Object', 'Map'].map(object => ({
      object,
      property: 'groupBy',
      message: missing('groupBy', 'Use a loop'),
    })),
    { object: 'Array', property: 'fromAsync', message: missing('Array.fromAsync', 'Use Promise.all') },
    {
      object: 'Intl',
      allowProperties: ['Collator', 'DateTimeFormat', 'NumberFormat'],
      message: 'Hermes has only Intl.Collator, Intl.DateTimeFormat and Intl.NumberFormat.',
    },
  ],
  'no-restricted-syntax': [
    'error',
    {
      selector: 'CallExpression[callee.property.name="with"][arguments.length=2]',
      message: missing('Array.prototype.with', 'Use map'),
    },
    {
      // Without arguments, so that `Object.keys(record).map` is allowed.
      selector: `MemberExpression[property.name=${ITERATOR_HELPERS}][object.callee.property.name=${ITERATOR_SOURCES}][object.arguments.length=0]`,
      message: iteratorHelpers,
    },
    {
      selector: `MemberExpression[property.name=${ITERATOR_HELPERS}][object.callee.property.name="matchAll"]`,
      message: iteratorHelpers,
    },
    { selector: 'Literal[regex.flags=/v/]', message: unicodeSets },
    { selector: '[callee.name="RegExp"][arguments.1.value=/v/]', message: unicodeSets },
    {
      selector: `[callee.object.name="StyleSheet"] Identifier[name=${INSETS}]`,
      message: 'iOS has no insets yet when modules load. Read them while rendering.',
    },
  ],
};
