/** The script of the platform's online SCORM page. The app relays what it posts. */
/* global launch, Scorm12API, Scorm2004API */

const is2004 = launch.version === '2004';
const api = new (is2004 ? Scorm2004API : Scorm12API)({ logLevel: 'NONE' });
const frame = document.querySelector('iframe');
const written = {};
let sequence = 0;
let postedState;

/** Values that the standard forbids, such as long suspend data. Platforms store them anyway. */
const tolerated = new Map();
let wasTolerated = false;

for (const [name, value] of Object.entries(launch.values)) {
  try {
    if (api.setCMIValue(name, value) !== 'true') tolerated.set(name, value);
  } catch {
    tolerated.set(name, value);
  }
}

function post(type, obj) {
  const text = JSON.stringify({ type, obj });
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else parent.postMessage(text, '*');
}

function stateOf({ cmi }) {
  const raw = is2004 ? cmi.score.raw : (tolerated.get('cmi.core.score.raw') ?? cmi.core.score.raw);
  const score = raw || undefined;
  if (!is2004) return { scormtype: '12', state: cmi.core.lesson_status, score };
  return { scormtype: '2004', state: cmi.completion_status, success: cmi.success_status, score };
}

// Messages can arrive out of order, so each has a sequence number and all values of the visit.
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

const prefix = is2004 ? '' : 'LMS';
const VALUE_ERRORS = is2004 ? ['406', '407'] : ['405', '407'];

const methods = {
  Initialize: () => api.lmsInitialize(''),
  GetValue(name) {
    wasTolerated = tolerated.has(name);
    return wasTolerated ? tolerated.get(name) : api.lmsGetValue(name);
  },
  SetValue(name, given) {
    const value = String(given ?? '');
    const isValid = api.lmsSetValue(name, value) === 'true';
    wasTolerated = !isValid && VALUE_ERRORS.includes(api.lmsGetLastError());
    if (!isValid && !wasTolerated) return 'false';
    if (isValid) tolerated.delete(name);
    else tolerated.set(name, value);
    if (name.startsWith('cmi.')) written[name] = value;
    return 'true';
  },
  Commit: () => api.lmsCommit(''),
  [is2004 ? 'Terminate' : 'Finish']: () => api.lmsFinish(''),
  GetLastError: () => (wasTolerated ? '0' : api.lmsGetLastError()),
  GetErrorString: code => api.lmsGetErrorString(code),
  GetDiagnostic: code => api.lmsGetDiagnostic(code),
};

for (const event of is2004 ? ['Commit', 'Terminate'] : ['LMSCommit', 'LMSFinish']) api.on(event, commit);
window[is2004 ? 'API_1484_11' : 'API'] = Object.fromEntries(
  Object.entries(methods).map(([name, method]) => [prefix + name, method]),
);

// Setting `src` would add a history entry.
const unloadPackage = () => frame.contentWindow.location.replace('about:blank');
window.$ = () => ({ attr: unloadPackage });

// A browser cannot inject the app's script that unloads the package, and posts it instead.
addEventListener('message', ({ source, data }) => {
  if (source === parent && String(data?.script).includes("$('iframe')")) unloadPackage();
});

frame.src = launch.url;
