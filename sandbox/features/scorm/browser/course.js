/** The player inside the sample packages. It reaches the API only through a third-party wrapper. */
/* global course, scorm */

const is2004 = course.version === '2004';
const core = is2004 ? 'cmi' : 'cmi.core';
const locationName = is2004 ? 'cmi.location' : 'cmi.core.lesson_location';
const startedAt = Date.now();
const main = document.querySelector('main');
const screenCount = course.pages.length + course.questions.length;

scorm.isDebugActive = false;
const isConnected = scorm.initialize();
const isResumed = scorm.get(`${core}.entry`) === 'resume';
const learner = scorm.get(is2004 ? 'cmi.learner_name' : 'cmi.core.student_name');
let answers = isResumed ? JSON.parse(scorm.get('cmi.suspend_data') || '[]') : [];

function add(tag, text, onclick) {
  return main.appendChild(Object.assign(document.createElement(tag), { textContent: text, onclick }));
}

function recordAnswer(index, choice) {
  const { id, right } = course.questions[index];
  const interaction = `cmi.interactions.${scorm.get('cmi.interactions._count')}`;
  const wrong = is2004 ? 'incorrect' : 'wrong';
  scorm.set(`${interaction}.id`, id);
  scorm.set(`${interaction}.type`, 'choice');
  scorm.set(`${interaction}.${is2004 ? 'learner' : 'student'}_response`, 'abcd'[choice]);
  scorm.set(`${interaction}.result`, choice === right ? 'correct' : wrong);
  answers[index] = choice;
  scorm.set('cmi.suspend_data', JSON.stringify(answers));
}

function showResult() {
  const rightCount = course.questions.filter(({ right }, index) => answers[index] === right).length;
  const score = Math.round((100 * rightCount) / course.questions.length);
  const verdict = score >= course.masteryScore ? 'passed' : 'failed';
  scorm.set(`${core}.score.raw`, String(score));
  if (is2004) {
    scorm.set('cmi.score.scaled', String(score / 100));
    scorm.set('cmi.success_status', verdict);
  }
  scorm.status(is2004 ? 'completed' : verdict);
  add('h1', `You ${verdict} with ${score}%`);
  add('button', 'Start again', () => {
    answers = [];
    show(0);
  });
}

function show(screen, note = `${course.title} · ${Math.min(screen + 1, screenCount)} of ${screenCount}`) {
  main.replaceChildren();
  add('small', note);
  Object.assign(add('progress'), { max: screenCount, value: screen });
  const page = course.pages[screen];
  const index = screen - course.pages.length;
  const question = course.questions[index];
  if (page) {
    add('h1', page.heading);
    for (const paragraph of page.paragraphs) add('p', paragraph);
    add('button', 'Continue', () => show(screen + 1));
  } else if (question) {
    add('h1', question.text);
    question.choices.forEach((text, choice) => {
      add('button', text, () => {
        recordAnswer(index, choice);
        show(screen + 1);
      }).className = 'choice';
    });
  } else {
    showResult();
  }
  scorm.set(locationName, String(screen));
  scorm.commit();
}

// Like many packages, this one reports its time only when it is unloaded.
addEventListener('unload', () => {
  const time = Date.now() - startedAt;
  const clock = new Date(time).toISOString().slice(11, 22);
  scorm.set(`${core}.session_time`, is2004 ? `PT${(time / 1000).toFixed(2)}S` : clock);
  scorm.terminate();
});

if (!isConnected) add('h1', 'This course could not reach the learning platform.');
else if (isResumed) show(Number(scorm.get(locationName)), `Welcome back, ${learner}`);
else show(0);
