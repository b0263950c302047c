/*
 * Renders the HTML pages of the sandbox's LTI tools: a set of flash cards, a course and its
 * closing page. The course page picks its lesson by step id and ends in a form that posts to the
 * finish route of its session, which answers with the closing page. The pages carry their own
 * styles and scripts as plain strings.
 */
import { escapeHtml, page } from '../../http/page';

/**
 * A string, because the step id reaches coursePage as the form field resource_link_id.
 */
const WIND_CHILL_STEP = '10904';

/**
 * Pairs of front and back. They go into the page without escaping, so a text with markup
 * characters has to be escaped here.
 */
const CLOUDS = [
  ['High, thin streaks like mares’ tails', 'Cirrus: a front may arrive within a day.'],
  ['Small white heaps with flat bases', 'Cumulus: fair weather, as long as they stay small.'],
  ['A dark tower with an anvil on top', 'Cumulonimbus: thunder. Get off the ridge.'],
  ['A smooth lens that stands over a summit', 'Lenticular: very strong wind up high.'],
];

/**
 * Each card is a details element, so it turns without a script.
 */
export const flashCardsPage = (title: string) =>
  page(
    title,
    `<style>
  details { margin: 12px 0; padding: 16px; border-radius: 12px; background: #e8f3fb }
  details[open] { background: #e3f4ea }
  summary { font-weight: 600; cursor: pointer }
</style>
<p>Name the cloud, then turn the card.</p>
${CLOUDS.map(([front, back]) => `<details><summary>${front}</summary><p>${back}</p></details>`).join('\n')}`,
  );

/**
 * The script computes the result on every input and once on load, so the output is filled from the
 * start. Wind below 5 counts as 5. With the preset 2 °C and 40 km/h, 40 to the power of 0.16 is
 * about 1.804, and the sum of about −4.7 rounds to −5.
 */
const WIND_CHILL_LAB = `<form id="lab">
<label>Air temperature (°C)<input name="air" type="number" value="2"></label>
<label>Wind (km/h)<input name="wind" type="number" min="5" value="40"></label>
<h2>Feels like <output name="feels"></output> °C</h2>
</form>
<script>
  const { air, wind, feels } = document.getElementById('lab').elements;
  const update = () => {
    const speed = Math.max(wind.value, 5) ** 0.16;
    feels.value = Math.round(13.12 + 0.6215 * air.value - 11.37 * speed + 0.3965 * air.value * speed);
  };
  addEventListener('input', update);
  update();
</script>`;

const FEEDBACK_LESSON = `<ol>
<li><strong>What you saw.</strong> “The delivery stayed in the aisle until noon.”</li>
<li><strong>What it caused.</strong> “A customer with a pram could not get past.”</li>
<li><strong>What you would like.</strong> “Could you call me when it gets busy?”</li>
</ol>`;

/** A browser hides a framed page's links from the app, so the page reports the click. */
const HANDOUT = `<p><a id="handout" href="{{origin}}/lti/Assets/handout.pdf">Download the handout</a></p>
<script>
  document.getElementById('handout').onclick = event => {
    if (parent === window) return;
    event.preventDefault();
    parent.postMessage({ address: event.target.href }, '*');
  };
</script>`;

/**
 * Only the first name is escaped here. The session must be the id stored at launch, because the
 * form sends nothing else that tells who finished which step.
 */
export const coursePage = (stepId: string, title: string, firstName: string, session: string) =>
  page(
    title,
    `<p>Welcome, ${escapeHtml(firstName)}.</p>
${stepId === WIND_CHILL_STEP ? WIND_CHILL_LAB : FEEDBACK_LESSON}
${HANDOUT}
<form method="post" action="/lti/finish/${session}"><button>Finish the course</button></form>`,
  );

export const finishedPage = () => page('Well done', '<p>Your result has been sent to your campus.</p>');
