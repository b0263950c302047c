/** The script of the platform's online SCORM page. The app relays what it posts. */
/* global launch, Scorm12API, Scorm2004API */

const is2004 = launch.version === '2004';
const api = new (is2004 ? Scorm2004API : Scorm12API)({ logLevel: 'NONE' });
const frame = document.querySelector('iframe');
const written = {};
let sequence = 0;
let postedState;

for (const [name, value] of Object.entries(launch.values)) {
  try {
    api.setCMIValue(name, value);
  } catch (error) {
    console.warn(`${name} was not restored`, error);
  }
}

function post(type, obj) {
  const text = JSON.stringify({ type, obj });
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else parent.postMessage(text, '*');
}

function stateOf({ cmi }) {
  if (!is2004)
    return { scormtype: '12', state: cmi.core.lesson_status, score: cmi.core.score.raw || undefined };
  const score = cmi.score.raw || undefined;
  return { scormtype: '2004', state: cmi.completion_status, success: cmi.success_status, score };
}

// Publishes can overtake each other, so each one has a number and all the values of its visit.
function commit() {
  sequence += 1;
  post('data', {
    topic: launch.topic,
    message: JSON.stringify({ visit: launch.visit, sequence, values: written }),
  });
  const data = stateOf(api);
  if (JSON.stringify(data) !== postedState) post('ui', { userstepstateId: launch.userstepstateId, data });
  postedState = JSON.stringify(data);
}

api.on(is2004 ? 'SetValue.cmi.*' : 'LMSSetValue.cmi.*', (name, value) => {
  written[name] = String(value);
});
for (const event of is2004 ? ['Commit', 'Terminate'] : ['LMSCommit', 'LMSFinish']) api.on(event, commit);
window[is2004 ? 'API_1484_11' : 'API'] = api;

window.$ = () => ({ attr: (name, value) => frame.setAttribute(name, value) });

// A browser cannot inject the app's script that unloads the package, and posts it instead.
addEventListener('message', ({ source, data }) => {
  if (source === parent && String(data?.script).includes("$('iframe')")) frame.src = '';
});

frame.src = launch.url;
