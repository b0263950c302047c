import { inEveryFrame } from '#/platform/webView/pageScripts';

/**
 * iOS never fires `beforeunload` in a web view, but many packages save in it. A dispatched event doesn't silence their
 * dialogs as a real one does.
 */
const DISPATCH_BEFORE_UNLOAD = inEveryFrame(`function (view) {
  view.alert = view.confirm = view.prompt = function () {};
  if (view !== window) view.dispatchEvent(new Event('beforeunload'));
}`);

/**
 * Some packages ask whether to leave, and Android would unload them only after the answer. The handlers that ask still
 * run, because packages save in them too.
 */
const LEAVE_WITHOUT_ASKING = inEveryFrame(`function (view) {
  var prototype = view.BeforeUnloadEvent.prototype;
  prototype.preventDefault = function () {};
  Object.defineProperty(prototype, 'returnValue', { set: function () {} });
  var ask = view.onbeforeunload;
  if (ask) view.onbeforeunload = function (event) { ask.call(view, event); };
}`);

/** Newer versions of Android's web view ignore `unload` handlers unless the server permits them. */
const RUN_IGNORED_UNLOAD = inEveryFrame(`function (view) {
  var handler = view.document.body.getAttribute('onunload');
  var policy = view.document.featurePolicy;
  if (handler && policy.features().includes('unload') && !policy.allowsFeature('unload'))
    view.addEventListener('pagehide', new view.Function('event', handler));
}`);

/** Some packages report their last values only when they are unloaded. */
const BLANK_FRAMES = `try { $('iframe').attr('src', ''); } catch (error) {} true;`;

export const getUnloadScript = (isIos: boolean) =>
  (isIos ? DISPATCH_BEFORE_UNLOAD : LEAVE_WITHOUT_ASKING + RUN_IGNORED_UNLOAD) + BLANK_FRAMES;
