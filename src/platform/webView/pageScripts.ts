/**
 * Runs a function with the window and with every frame of its origin. A page's own variable can replace
 * `window.length`. Past their last frame, windows of other origins throw.
 */
export const inEveryFrame = (task: string) => `(function visit(view) {
  try { (${task})(view); } catch (error) {}
  try { for (var index = 0; view[index]; index += 1) visit(view[index]); } catch (error) {}
})(window);`;

/**
 * Android doesn't pause a page's sounds and videos when the learner leaves the app. They resume on return, because many
 * courses have no button for it. The delay lets the page's own listeners pause first what they also resume.
 */
export const PAUSE_WHILE_HIDDEN = `(function () {
  var paused = [];
  function pause() {
    if (document.hidden) ${inEveryFrame(`function (view) {
      view.document.querySelectorAll('audio, video').forEach(function (media) {
        if (media.paused) return;
        media.pause();
        paused.push(media);
      });
    }`)}
  }
  document.addEventListener('visibilitychange', function () {
    if (document.hidden) setTimeout(pause);
    else paused.splice(0).forEach(function (media) { media.play().catch(function () {}); });
  });
})();`;
