/**
 * Runs in the host page, after scorm-again: offers the SCORM API to the package, and reports its values to the app.
 * The library validates calls and supplies defaults. This script adds what an LMS owes a package (entry, total time,
 * mastery) and accepts the values that real packages write although the standard forbids them.
 */
/* global offlineConfig, Scorm12API, Scorm2004API */

const config = offlineConfig;
const frame = document.getElementById('scormContainer');

/** Every stored or written value, by element name. */
const values = Object.fromEntries(
  Object.entries(config.initialData).map(([name, value]) => [name, String(value ?? '')]),
);

function post(type, obj) {
  const text = JSON.stringify({ type, obj });
  if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  else window.parent.postMessage(text, window.location.origin);
}

// Durations

const ISO_DURATION = /^P(?:(\d+)Y)?(?:(\d+)M)?(?:(\d+)D)?(?:T(?:([\d.]+)H)?(?:([\d.]+)M)?(?:([\d.]+)S)?)?$/;
const ISO_SECONDS = [31557600, 2629800, 86400, 3600, 60, 1];

/** Reads both formats, whatever the version. Anything else counts as 0. */
function toCentiseconds(text = '') {
  const iso = ISO_DURATION.exec(text);
  const seconds = iso
    ? ISO_SECONDS.reduce((sum, unit, index) => sum + unit * Number(iso[index + 1] ?? 0), 0)
    : text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);
  return seconds > 0 ? Math.round(seconds * 100) : 0;
}

const splitTime = time => [Math.floor(time / 360000), Math.floor(time / 6000) % 60, (time % 6000) / 100];

function toTimespan(time) {
  const [hours, minutes, seconds] = splitTime(time);
  const pad = (part, length) => String(part).padStart(length, '0');
  return `${pad(hours, 2)}:${pad(minutes, 2)}:${pad(seconds.toFixed(2), 5)}`;
}

function toIsoDuration(time) {
  const [hours, minutes, seconds] = splitTime(time);
  return `PT${hours}H${minutes}M${seconds}S`;
}

// The two versions

const isGiven = value => value !== undefined && value !== null && value !== '';
const toFraction = value => (Number(value) > 1 ? value / 100 : value);
const learnerName = new DOMParser().parseFromString(config.username, 'text/html').body.textContent;

const SCORM_12 = {
  global: 'API',
  methodPrefix: 'LMS',
  finishMethod: 'LMSFinish',
  Library: Scorm12API,
  core: 'cmi.core',
  location: 'cmi.core.lesson_location',
  status: 'cmi.core.lesson_status',
  formatTime: toTimespan,
  valueErrors: ['405', '407'],
  launchValues: {
    'cmi.core.student_id': config.userid,
    'cmi.core.student_name': learnerName,
    'cmi.core.credit': 'credit',
    'cmi.core.lesson_mode': 'normal',
    'cmi.launch_data': config.itemdatafromlms,
    'cmi.student_data.mastery_score': config.itemmasteryscore,
    'cmi.student_data.max_time_allowed': config.itemmaxtime,
    'cmi.student_data.time_limit_action': config.itemtimelimitaction,
  },
  /** The mastery score decides the status of a finished, scored attempt. */
  derivedValues(_read, isFinished) {
    const score = values['cmi.core.score.raw'];
    if (!isFinished || !isGiven(score) || !Number(config.itemmasteryscore)) return {};
    const status = values['cmi.core.lesson_status'] || 'not attempted';
    const isPassed = Number(score) >= Number(config.itemmasteryscore);
    if (status === 'completed') return { 'cmi.core.lesson_status': isPassed ? 'passed' : 'failed' };
    // Some packages report a score and no status. A low score leaves the attempt open.
    return status === 'not attempted' && isPassed ? { 'cmi.core.lesson_status': 'passed' } : {};
  },
  uiState: () => ({
    scormtype: '12',
    state: values['cmi.core.lesson_status'],
    score: values['cmi.core.score.raw'],
  }),
};

const SCORM_2004 = {
  global: 'API_1484_11',
  methodPrefix: '',
  finishMethod: 'Terminate',
  Library: Scorm2004API,
  core: 'cmi',
  location: 'cmi.location',
  status: 'cmi.completion_status',
  formatTime: toIsoDuration,
  valueErrors: ['351', '406', '407', '408'],
  launchValues: {
    'cmi.learner_id': config.userid,
    'cmi.learner_name': learnerName,
    'cmi.credit': 'credit',
    'cmi.mode': 'normal',
    'cmi.launch_data': config.itemdatafromlms,
    'cmi.scaled_passing_score': Number(config.itemmasteryscore) ? toFraction(config.itemmasteryscore) : '',
    'cmi.completion_threshold': Number(config.completionthreshold)
      ? toFraction(config.completionthreshold)
      : '',
    'cmi.max_time_allowed': config.itemmaxtime,
    'cmi.time_limit_action': config.itemtimelimitaction,
  },
  /** The library compares the progress and the score with their thresholds. */
  derivedValues: read =>
    Object.fromEntries(
      ['cmi.completion_status', 'cmi.success_status']
        .map(name => [name, read(name)])
        .filter(([, status]) => status && status !== 'unknown'),
    ),
  uiState() {
    const scaled = values['cmi.score.scaled'];
    return {
      scormtype: '2004',
      state: values['cmi.completion_status'],
      success: values['cmi.success_status'],
      score: isGiven(scaled) ? String(Math.round(scaled * 100)) : values['cmi.score.raw'],
    };
  },
};

// Sessions

const INTERACTION = /^cmi\.interactions\.\d+\./;
const COLLECTION = /\.\d+\./;
/** An unknown word is refused here even so: the server could not interpret it. */
const VOCABULARY = /^cmi\.(core\.)?(lesson_status|completion_status|success_status|exit)$/;

function entryOf({ core, location, status }) {
  const exit = values[`${core}.exit`];
  if (exit) return exit === 'suspend' ? 'resume' : '';
  // A session that was cut short set no exit.
  if (values[location] || values['cmi.suspend_data']) return 'resume';
  return ['', 'not attempted', 'unknown'].includes(values[status] ?? '') ? 'ab-initio' : '';
}

/** The library wants the records of a collection in order, each starting with its id and its type. */
function inSeedOrder(first, second) {
  const key = name =>
    name
      .replace(/\.id$/, '.!1')
      .replace(/\.type$/, '.!2')
      .replace(/\d+/g, n => n.padStart(6, '0'));
  return key(first) < key(second) ? -1 : 1;
}

function countOf(collection) {
  const names = Object.keys(values).filter(name => name.startsWith(collection));
  return Math.max(0, ...names.map(name => parseInt(name.slice(collection.length), 10) + 1 || 0));
}

/** Whether the element has children, as "cmi.score" has. The library would let a value replace them. */
function isGroup(library, name) {
  try {
    return typeof library.getCMIValue(name) === 'object';
  } catch {
    // A write-only element
    return false;
  }
}

/** A library instance that holds the stored values. `accepted` holds those that it refused. */
function openSession(version) {
  const library = new version.Library({ logLevel: 'NONE', mastery_override: false });
  const accepted = new Map();
  const earlierTime = toCentiseconds(values[`${version.core}.total_time`]);
  const seeds = {
    ...values,
    ...Object.fromEntries(Object.entries(version.launchValues).filter(([, value]) => isGiven(value))),
    [`${version.core}.entry`]: entryOf(version),
    [`${version.core}.total_time`]: version.formatTime(earlierTime),
  };
  const names = Object.keys(seeds).filter(name => !/\.(_\w+|exit|session_time)$/.test(name));
  // One by one, because a single bad value would abort the library's own loading.
  for (const name of names.sort(inSeedOrder)) {
    if (isGroup(library, name)) continue;
    const value = String(seeds[name]);
    try {
      if (library.setCMIValue(name, value) !== 'true' && value) accepted.set(name, value);
    } catch {
      if (value) accepted.set(name, value);
    }
  }
  library.lmsInitialize('');
  return { library, accepted, earlierTime, isFinished: false, hasWritten: false };
}

/** Stricter platforms refuse calls after the end of a session and a second start, but packages make both. */
function createApi(version) {
  let session = openSession(version);
  let lastError = '0';
  let unreported = {};
  let reportedState = JSON.stringify(version.uiState());
  let timer;

  const answer = (result, error = '0') => {
    lastError = String(error);
    return result;
  };

  function write(name, value) {
    values[name] = unreported[name] = value;
    // The server is not told an interaction's number, so each change comes with its id.
    const id = `${INTERACTION.exec(name)?.[0]}id`;
    if (id in values) unreported[id] = values[id];
  }

  /** Runs after every change, not only at a commit: the app can be killed at any moment. */
  function report() {
    clearTimeout(timer);
    const derived = version.derivedValues(name => session.library.lmsGetValue(name), session.isFinished);
    for (const [name, value] of Object.entries(derived)) if (values[name] !== value) write(name, value);
    if (Object.keys(unreported).length > 0) post('data', unreported);
    unreported = {};
    const state = version.uiState();
    if (JSON.stringify(state) !== reportedState) post('ui', state);
    reportedState = JSON.stringify(state);
  }

  function getValue(name) {
    if (session.accepted.has(name)) return answer(session.accepted.get(name));
    const count = /\._count$/.test(name) ? countOf(name.replace(/_count$/, '')) : 0;
    if (count > 0) return answer(String(count));
    return answer(String(session.library.lmsGetValue(name) ?? ''), session.library.lmsGetLastError());
  }

  function setValue(name, given) {
    if (isGroup(session.library, name)) return answer('false', '401');
    const value = String(given ?? '');
    const isValid = session.library.lmsSetValue(name, value) === 'true';
    const error = session.library.lmsGetLastError();
    if (isValid) {
      session.accepted.delete(name);
    } else if (COLLECTION.test(name) || (version.valueErrors.includes(error) && !VOCABULARY.test(name))) {
      session.accepted.set(name, value);
    } else {
      post('log', `Error ${error} for ${name}`);
      return answer('false', error);
    }
    // An earlier session's exit must not decide the entry after this one, should it be cut short.
    if (!session.hasWritten && entryOf(version) === '' && values[`${version.core}.exit`])
      write(`${version.core}.exit`, '');
    session.hasWritten = true;
    if (name.startsWith('cmi.')) write(name, value);
    if (name === `${version.core}.session_time`) {
      write(`${version.core}.total_time`, version.formatTime(session.earlierTime + toCentiseconds(value)));
    }
    clearTimeout(timer);
    timer = setTimeout(report);
    return answer('true');
  }

  function commit() {
    report();
    return answer('true');
  }

  const methods = {
    Initialize() {
      if (session.isFinished) session = openSession(version);
      return answer('true');
    },
    GetValue: getValue,
    SetValue: setValue,
    Commit: commit,
    GetLastError: () => lastError,
    GetErrorString: code => session.library.lmsGetErrorString(code),
    GetDiagnostic: code => session.library.lmsGetDiagnostic(code),
  };
  return {
    ...Object.fromEntries(
      Object.entries(methods).map(([name, method]) => [version.methodPrefix + name, method]),
    ),
    [version.finishMethod]() {
      session.isFinished = true;
      return commit();
    },
    version: '1.0',
  };
}

// The page

/** Offered both APIs, some SCORM 1.2 packages pick the other one and lose their data. */
async function versionsOfPackage() {
  const [, directory] = config.launchUrl.split('/');
  // Not "no-store": offline, Firefox refuses such requests, even those that a service worker would answer.
  const response = await fetch(`${directory}/imsmanifest.xml`, { cache: 'no-cache' }).catch(() => undefined);
  // Dropping the zero bytes makes a UTF-16 manifest readable.
  const manifest = response?.ok
    ? (await response.text()).replace(/\0|<!--[^]*?-->|<!\[CDATA\[|\]\]>/g, '')
    : '';
  const named = /<(?:\w+:)?schemaversion[^>]*>([^<]*)/i.exec(manifest)?.[1] ?? '';
  // The element can also hold the version of the packaging format, such as 1.1.3 or 1.2.2.
  if (/2004|(^|[^\d.])1\.3/.test(named)) return [SCORM_2004];
  if (/(^|[^\d.])1\.2(?!\.[1-9])/.test(named)) return [SCORM_12];
  if (/adlcp_v1p3/.test(manifest)) return [SCORM_2004];
  return /adlcp_rootv1p2/.test(manifest) ? [SCORM_12] : [SCORM_12, SCORM_2004];
}

/** On devices this page is the top window, where some packages look for the API. In a browser the app is. */
function offer(name, api) {
  window[name] = window.top[name] = api;
  window.addEventListener('pagehide', () => {
    if (window !== window.top && window.top?.[name] === api) delete window.top[name];
  });
}

/**
 * As much of jQuery as the app's script for unloading the package uses. Setting `src` would add a history entry,
 * which in a browser swallows the app's next step back.
 */
window.$ = () => ({ attr: (_name, url) => frame.contentWindow.location.replace(url || 'about:blank') });

versionsOfPackage().then(versions => {
  for (const version of [SCORM_12, SCORM_2004]) {
    offer(version.global, versions.includes(version) ? createApi(version) : undefined);
  }
  // Relative, because in a browser the served directory is not the root.
  frame.src = `.${config.launchUrl}`;
});
