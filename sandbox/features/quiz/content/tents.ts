import { picture } from '../../learning/curriculum/builders';
import { choices, poll, rating, yesNo } from '../choiceQuestions';
import { open } from '../openQuestion';
import { dragWords, fillBlanks, hotspots, pairs } from '../placingQuestions';
import type { Questionnaire } from '../types';

const allTypes: Questionnaire = {
  maxAttempts: 3,
  questions: [
    choices(
      'A couple plans a week of wild camping in Scotland. Which tent do you show first?',
      { 'A pop-up festival tent': false, 'A three-season tunnel tent': true, 'A family cabin tent': false },
      {
        isMandatory: true,
        explanation: 'A tunnel tent is light for its size and, pitched end-on, sheds wind and rain well.',
      },
    ),
    choices(
      'What reduces condensation inside a tent?',
      {
        'Opening the vents': true,
        'Pitching away from water': true,
        'Cooking in the porch': false,
        'Drying clothes inside': false,
      },
      { explanation: 'Keep the air moving, and keep sources of moisture out.' },
    ),
    yesNo('A wet tent can stay in its bag until the next trip.', false, {
      explanation:
        'Mould sets in within two days and lifts the coating. Always dry a tent before storing it.',
    }),
    pairs(
      'Match each part of a tent with its job.',
      [
        ['Flysheet', 'Keeps the rain off'],
        ['Footprint', 'Protects the floor'],
        ['Guy line', 'Holds it in the wind'],
      ],
      { explanation: 'A footprint is the cheapest way to make a tent last.' },
    ),
    fillBlanks(
      'Complete the advice on the care label.',
      'Pitch the tent with its back to the [wind] and push each peg in at [45/forty-five] degrees.',
      { tips: ['<p>It is what makes a flysheet <b>flap</b> at night.</p>'] },
    ),
    dragWords(
      'Put the materials where they belong.',
      'Our poles are made of [aluminium] and the flysheet of [nylon] while the inner door is [mesh] to keep midges out.',
      { spare: ['cotton'], explanation: 'Cotton breathes well, but is too heavy to carry.' },
    ),
    hotspots(
      'Show a customer the door of this tent, and the peak where its poles meet.',
      picture('tents-for-every-season'),
      [
        [0.43, 0.56, 0.57, 0.87],
        [0.44, 0.33, 0.56, 0.52],
      ],
      { explanation: 'The peak takes the whole load of the wind, so check its seam on every returned tent.' },
    ),
    open('A customer says that their new tent leaks, although it has not rained. What do you tell them?', {
      key: {
        keywords: ['condensation', 'vent'],
        modelAnswer: 'It is condensation, not a leak: open the vents and keep the flysheet taut.',
      },
    }),
    poll('Which tent would you take on your own next trip?', { Tunnel: 14, Dome: 9, Geodesic: 5, Tarp: 3 }),
    rating('How confident do you feel selling tents now?'),
  ],
};

const shopFloor: Questionnaire = {
  draws: 3,
  minimumScore: 60,
  questions: [
    yesNo('A two-person tent has room for two people and two large packs inside.', false),
    choices('Which pegs hold best in sand?', { 'Thin wire pegs': false, 'Long, wide pegs': true }),
    yesNo('A footprint should be slightly smaller than the floor of the tent.', true),
    choices('A pole snaps on a trip. What gets the customer home?', {
      'A repair sleeve': true,
      'Seam sealer': false,
    }),
    yesNo('Sunlight ages a flysheet faster than rain does.', true),
    choices('Which tent stands without pegs?', { Tunnel: false, Dome: true, Tarp: false }),
  ],
};

export const tentQuizzes: Record<number, Questionnaire> = {
  10402: {
    questions: [
      choices('Which layer keeps the rain off?', {
        'The inner tent': false,
        'The flysheet': true,
        'The footprint': false,
      }),
      yesNo('The porch is the covered space outside the inner tent.', true),
      dragWords('Name the parts.', 'The [poles] give the tent its shape and the [pegs] hold it down.'),
    ],
  },
  10403: {
    questions: [
      yesNo('Silicone-coated nylon is stronger than polyurethane-coated polyester.', true),
      yesNo('A higher denier means a lighter fabric.', false, {
        sampleAnswer: { response: 'yes' },
        explanation:
          'Denier is the weight of the yarn: the higher it is, the heavier and tougher the fabric.',
      }),
      fillBlanks(
        'Complete the sentence.',
        'Waterproofness is given as a hydrostatic [head] in [millimetres/mm] of water.',
        {
          sampleAnswer: { answersArr: ['head', 'litres'] },
          explanation: 'A flysheet needs 1,500 mm or more, and a floor at least 5,000 mm.',
        },
      ),
      choices('Which fabric sags when it gets wet?', { Nylon: true, Polyester: false }),
    ],
  },
  10404: allTypes,
  10405: {
    minutes: 1,
    questions: [
      choices('What do you do first?', {
        'Clear the ground': true,
        'Thread the poles': false,
        'Tighten the guy lines': false,
      }),
      yesNo('Zip the doors shut before you peg out the tent.', true, { isMandatory: true }),
      yesNo('Pull poles through their sleeves, never push them.', false),
    ],
  },
  10406: {
    maxAttempts: 1,
    hidesCorrection: true,
    questions: [
      yesNo('A snow skirt keeps spindrift out of the porch.', true),
      dragWords(
        'Complete the sales pitch.',
        'A [geodesic] tent carries the most snow, but a [tunnel] tent is quicker to pitch.',
      ),
      fillBlanks('Complete the warning.', 'Never light a [stove] inside a closed tent.'),
      hotspots('Which opening must stay clear of snow?', picture('tents-for-every-season'), [
        [0.43, 0.5, 0.57, 0.87],
      ]),
    ],
  },
  10407: shopFloor,
};
