/*
 * Builds the HTML for text steps. textOf, called by the step_text endpoint, chooses between three
 * sources: a ready-made rich text for one showcase step, a written lesson from the table, or the
 * description and objective of the training. The last two share an opening with the step's title
 * and the training's picture. The table is only read, so a text depends on nothing but the step
 * and its training.
 */
import { richText } from '../../data/richText';
import { escapeHtml } from '../../http/page';
import { bullets, paragraphs } from '../learning/curriculum/builders';
import type { Step, Training } from '../learning/types';

/**
 * This step must not get an entry in the lessons below: textOf returns before it looks there, so
 * the entry would never show.
 */
const SHOWCASE_STEP = 10101;

/**
 * textOf unpacks a lesson by position, and the introduction and the takeaway are both strings, so
 * swapping them would pass the type check and just show them in the wrong places. The texts are
 * HTML: points use strong tags, and the takeaway is inserted without escaping. A literal ampersand
 * or angle bracket therefore has to be written as an entity.
 */
type Lesson = [introduction: string, points: string[], takeaway: string];

/** By step id. */
const lessons: Partial<Record<number, Lesson>> = {
  10104: [
    'A heel that lifts more than five millimetres will blister within the hour. Try the laces before you try another boot.',
    [
      '<strong>Seat the heel.</strong> Tap it on the floor before lacing.',
      '<strong>Lock the instep.</strong> Wrap the laces round each other twice at the last two eyelets.',
      '<strong>Thread the hooks from above.</strong> The lace cannot creep back.',
    ],
    'If the heel still lifts on the ramp, change the last, not the size.',
  ],
  10201: [
    'Nobody wants a jacket. They want to stay dry on the way to somewhere, so ask about the somewhere.',
    [
      'Where are you going, and when?',
      'Have you done anything like it before?',
      'What let you down last time?',
    ],
    'Talk about the trip for one minute before you touch a product.',
  ],
  10202: [
    '“Can I help you?” has one easy answer, and it ends the conversation.',
    [
      '<strong>Open questions</strong> start with what, where or how. Use them to explore.',
      '<strong>Closed questions</strong> take a yes or no. Use them to confirm.',
    ],
    'Three open questions, then one closed one to check that you understood.',
  ],
  10205: [
    'Ten jackets on a rail are a problem. Two on the counter are a decision.',
    [
      'Choose two products that both meet the need.',
      'Name the one difference that matters.',
      'Then be quiet.',
    ],
    'Never add a bad option to make the other look good.',
  ],
  10401: [
    'The poles decide how a tent behaves in wind, and how much room it gives for its weight.',
    [
      '<strong>Tunnel:</strong> the most space per gram, but it must be pegged out.',
      '<strong>Dome:</strong> stands by itself and pitches in minutes.',
      '<strong>Geodesic:</strong> poles cross five times or more, for snow and storms.',
    ],
    'A flysheet needs a hydrostatic head of 1,500 mm or more; a groundsheet at least twice that.',
  ],
  10601: [
    'You have about three minutes to clear a shop floor. Use none of them to investigate.',
    [
      'Press the nearest call point.',
      'Check the fitting rooms and lead customers to the nearest exit.',
      'Report to the duty manager at the assembly point.',
    ],
    'Only tackle a fire smaller than a waste bin, with the exit behind you.',
  ],
  10703: [
    'Most customers have lost the receipt, not their honesty.',
    ['Search by club card or bank card first.', 'No trace? Offer a voucher at the lowest recent price.'],
    'Climbing hardware and helmets never go back on sale.',
  ],
  10801: [
    'Twelve kilos can feel like nine or like fifteen. The difference is where they sit.',
    [
      '<strong>Bottom:</strong> the sleeping bag and whatever waits until camp.',
      '<strong>Against the spine:</strong> water, food and the stove.',
      '<strong>Around them:</strong> spare clothes, so that nothing shifts.',
      '<strong>Lid and hip belt:</strong> rain jacket, map, snacks and first aid.',
    ],
    'A well-packed bag stands up by itself.',
  ],
  10804: [
    'Load the pack with eight kilos, loosen every strap, and work from the hips up.',
    [
      '<strong>Hip belt:</strong> centred on the hip bones, and tight.',
      '<strong>Shoulder straps:</strong> snug, without taking the weight.',
      '<strong>Load lifters:</strong> at about 45 degrees.',
      '<strong>Chest strap:</strong> loose enough for a deep breath.',
    ],
    'The hips carry four fifths of the load.',
  ],
  10901: [
    'The sky announces most changes half a day ahead.',
    [
      '<strong>Cirrus</strong> that thickens: rain within a day.',
      '<strong>Cumulus</strong> towering before noon: thunder in the afternoon.',
      '<strong>Lenticular</strong> clouds: a gale on the tops.',
    ],
    'Clouds that sink and darken mean that it is time to go down.',
  ],
  10905: [
    'For a week, make your own forecast each morning and check it in the evening.',
    ['Note the clouds, the wind and the pressure.', 'Write down what you would tell a customer to wear.'],
    'Bring your diary to the next team briefing.',
  ],
  11101: [
    'Tindral began as a workshop that resoled boots. Forty stores later, each still has a repair bench.',
    [
      'We use what we sell.',
      'We repair before we replace.',
      'We would rather lose a sale than spoil a trip.',
    ],
    'In your first week, ask everything. Your buddy is expecting it.',
  ],
  11201: [
    'Once you have signed the note, whatever is missing is our loss.',
    [
      'Count the cartons before the driver leaves.',
      'Photograph any damage.',
      'Scan every item the same day.',
    ],
    'Bend your knees, and ask for help with anything above 20 kg.',
  ],
  11301: [
    'The certification has three parts, which you can take on different days.',
    ['A timed theory exam.', 'A practical exam, answered on video.', 'The record of a real fitting.'],
    'Each exam has one attempt, so find a quiet place with a good connection.',
  ],
  11401: [
    'A repaired jacket keeps its stories and stays out of landfill.',
    [
      '<strong>Faults</strong> are repaired free of charge, for the life of the product.',
      '<strong>Wear and accidents</strong> are repaired at cost.',
    ],
    'Say what we can do before you say what we cannot.',
  ],
};

/**
 * Needs the training as well as the step, because the picture and the fallback text belong to the
 * training. Steps of the same training therefore open with the same picture, under their own
 * titles.
 */
export const textOf = ({ id, title }: Step, training: Training) => {
  // Comes before the opening is built, so the showcase text appears without the title and picture
  // that the other steps get.
  if (id === SHOWCASE_STEP) return richText;
  // The title is plain text and is escaped, so an ampersand in it shows as typed. The picture's
  // URL goes into the attribute unchanged, so it must not contain a double quote. The empty alt
  // marks the picture as decoration.
  const opening = `<h2><strong>${escapeHtml(title)}</strong></h2><p><img src="${training.imageUrl}" style="width: 800px;" alt=""></p>`;
  // The table is Partial, so the type of the result includes undefined and the compiler insists on
  // the test that follows.
  const lesson = lessons[id];
  // A text step without a lesson is not an error. It gets the training's own texts, which are
  // appended unescaped and without any wrapper, so they have to be HTML already.
  if (!lesson) return opening + training.description + training.objective;
  const [introduction, points, takeaway] = lesson;
  // The points are spread, since bullets takes each one as a separate argument. For step 10703
  // this gives the opening, one introduction, a list of two points and the bordered takeaway, in
  // that order.
  return `${opening}${paragraphs(introduction)}${bullets(...points)}<p class="fr-text-bordered">${takeaway}</p>`;
};
