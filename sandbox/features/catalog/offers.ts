/*
 * Builds the whole catalog once, when the module loads, by joining three lists: the featured
 * offers, a generated run of courses from the series, and the curriculum's trainings wrapped as
 * offers. The place in the joined array carries meaning, since search reads an offer's age from
 * its index and takes the first entries as the new trainings. Lengths, prices and review counts of
 * the generated courses follow from their index, with no randomness, so they stay the same from
 * start to start.
 */
import { categories as curriculumCategories, trainings } from '../learning/curriculum';
import { bullets, picture } from '../learning/curriculum/builders';
import { featuredOffers, offer, reading } from './featuredOffers';
import type { Offer } from './types';

/**
 * Generated ids run upwards from here without a gap: the 48 courses below take 2011 to 2058.
 * Another offer with an id in that range would clash, and requireOffer would find only the first
 * of the two.
 */
const FIRST_ID = 2011;

/**
 * What the courses of one series have in common. Everything but the courses is spread onto each
 * course, so the same arrays serve several offers and must not be changed in place.
 */
interface Series {
  /**
   * Offers carry only the id. The name and the picture reach the client through the categories
   * list.
   */
  category: { id: number; name: string; imageUrl: string };
  /**
   * Used in turn by position, so there must be at least one. With four covers, the fifth course
   * shows the first cover again.
   */
  covers: string[];
  /**
   * The first one matters most, because every third course of a series keeps it alone.
   */
  keywords: string[];
  skills: string[];
  /** Title and summary. */
  courses: [string, string][];
}

/**
 * The order of the series and of their courses fixes the ids. A course that is added in the middle
 * shifts the ids after it, and can move the 2012 among the starting favorites onto another
 * training.
 */
const series: Series[] = [
  {
    category: { id: 75, name: 'Camping and hiking', imageUrl: picture('packing-a-backpack') },
    covers: ['tents-for-every-season', 'packing-a-backpack', 'fitting-a-boot', 'reading-the-weather'],
    keywords: ['Camping', 'Hiking'],
    skills: ['Product advice'],
    courses: [
      [
        'Sleeping bags and temperature ratings',
        'What comfort, limit and extreme really mean at three in the morning.',
      ],
      ['Stoves and fuels', 'Gas, liquid or solid fuel, and which of them may go on a plane.'],
      ['Choosing a sleeping mat', 'R-values, weight and noise, explained with the mats on display.'],
      ['Map and compass basics', 'Enough navigation to sell the right map and the right compass.'],
      ['GPS watches side by side', 'Battery life, maps and sensors across the range.'],
      ['Clean water on the trail', 'Filters, tablets and UV pens, and what each one misses.'],
      ['Head torches', 'Lumens are not everything: beam, battery and fit.'],
      ['Trekking poles', 'Sizing, locking systems and tips for every ground.'],
      ['Camping with children', 'The questions that parents ask, and those they forget.'],
      ['Trail running shoes', 'Drop, lugs and cushioning for runners who leave the road.'],
      ['Socks: the cheapest upgrade', 'Why the right pair prevents most blisters.'],
      ['Going ultralight', 'Where saving weight is worth the money, and where it is not.'],
      ['Kit for a long-distance walk', 'A packing list for two weeks on foot.'],
    ],
  },
  {
    category: { id: 76, name: 'Climbing and snow', imageUrl: picture('rope-and-harness') },
    covers: ['rope-and-harness', 'reading-the-weather', 'tents-for-every-season'],
    keywords: ['Climbing', 'Winter'],
    skills: ['Product advice', 'Risk assessment'],
    courses: [
      ['Climbing shoes that fit', 'Snug is not painful: sizing for beginners and experts.'],
      ['Helmets and their standards', 'What the labels certify, and when a helmet must go.'],
      ['Belay devices compared', 'Tubes, assisted braking and who should use which.'],
      ['Via ferrata sets', 'Energy absorbers, weight limits and recalls.'],
      ['Crampons and ice axes', 'Matching spikes to boots and to the route.'],
      ['Bouldering for beginners', 'Pads, chalk and a first pair of shoes.'],
      ['Snowshoes', 'Sizes, bindings and the terrain they are made for.'],
      ['Goggles and glacier glasses', 'Lens categories for every kind of light.'],
      ['Transceiver, probe and shovel', 'Why we never sell one without the other two.'],
      ['Waxing and storing skis', 'Care advice that brings customers back in spring.'],
      ['Gloves for every winter', 'Warmth against dexterity, from liners to expedition mitts.'],
      ['Ski touring essentials', 'Skins, pin bindings and boots that walk.'],
    ],
  },
  {
    category: { id: 77, name: 'Sustainability', imageUrl: picture('behind-the-store') },
    covers: ['behind-the-store', 'welcome-to-tindral', 'tents-for-every-season'],
    keywords: ['Sustainability', 'Repairs'],
    skills: ['Repair'],
    courses: [
      ['Washing and reproofing', 'Bring a tired rain jacket back to life.'],
      ['Responsible down and wool', 'Where our fillings come from and how we know.'],
      ['The second-hand rail', 'Grading, pricing and presenting used gear.'],
      ['Renting out equipment', 'Checks before and after every rental.'],
      ['Less packaging in the stockroom', 'Sort, reuse and send back.'],
      ['Leave no trace', 'Seven principles to pass on with every tent.'],
      ['Caring for leather boots', 'Cleaning, waxing and when to resole.'],
      ['Recycled fabrics', 'What the percentages on the label do and do not say.'],
      ['Saving energy in the store', 'Doors, lights and heating through the day.'],
      ['Honest answers about our footprint', 'Facts for customers who ask hard questions.'],
      ['Batteries and gas canisters', 'Taking them back and storing them safely.'],
    ],
  },
  {
    category: { id: 78, name: 'Running the store', imageUrl: picture('at-the-till') },
    covers: ['at-the-till', 'listening-to-customers', 'safe-with-data', 'behind-the-store'],
    keywords: ['Sales', 'Management'],
    skills: ['Merchandising', 'Active listening'],
    courses: [
      ['Windows that stop people', 'One story, three products and good light.'],
      ['Click and collect', 'From the order on the screen to the bag at the desk.'],
      ['Stocktaking without overtime', 'Count a little every day.'],
      ['Handling a complaint', 'Listen, apologise, solve, follow up.'],
      ['Preventing theft', 'Good service is the best deterrent.'],
      ['Reading the weekly figures', 'Footfall, conversion and basket size.'],
      ['Welcoming every customer', 'Advice and access for people with disabilities.'],
      ['The Tindral club card', 'What members get, and how to offer it.'],
      ['Organising a store evening', 'Talks and film nights from invitation to tidy-up.'],
      ['Opening and closing', 'The checklist for key holders.'],
      ['Answering the phone and the chat', 'The same advice as on the shop floor.'],
      ['Preparing for the January sale', 'Prices, signs and staffing.'],
    ],
  },
];

/**
 * The search filter lists the categories in this order, the curriculum's own first.
 */
export const categories = [...curriculumCategories, ...series.map(({ category }) => category)];

/** The series are interleaved, so that every page of the catalog has some of each. */
const seriesOffers = series
  .flatMap(({ courses, ...shared }) =>
    courses.map(([title, summary], position) => ({ ...shared, title, summary, position })),
  )
  .sort((a, b) => a.position - b.position)
  .map(({ category, covers, title, summary, keywords, skills, position }, index) => {
    // Counted after the sort, so ids follow the interleaved order: 2011 is the first camping
    // course, 2012 the first climbing course and 2015 the second camping course. The sort is
    // stable, which keeps the series in their order within a position. From position 11 on the
    // shorter series drop out, and 2058 is the thirteenth camping course.
    const id = FIRST_ID + index;
    // Remainders spread the traits over the run. Lengths go from 10 to 60 minutes in steps of
    // five: index 1 gives 10 + 7 * 5 = 45, and index 2 gives 10 + 3 * 5 = 25. Every eleventh
    // course has a price, the first one 25 at index 10, and register refuses those. Indexes 5, 18,
    // 31 and 44 are recommended, and every ninth from 0 on is in group 33. Review counts stay
    // between 0 and 8.
    return offer({
      id,
      title,
      summary,
      imageUrl: picture(covers[position % covers.length] ?? ''),
      minutes: 10 + ((index * 7) % 11) * 5,
      categoryIds: [category.id],
      objective: bullets('Explain the essentials in your own words', 'Use them on your next shift'),
      modules: [reading(id, title, 'The essentials', 'On the shop floor')],
      keywords: position % 3 === 2 ? keywords.slice(0, 1) : keywords,
      skills,
      price: index % 11 === 10 ? index + 15 : undefined,
      isRecommended: index % 13 === 5,
      groupIds: index % 9 === 0 ? [33] : [],
      nbReviews: (index * 5) % 9,
    });
  });

/**
 * The summary is the text of the first paragraph element in the description. The lazy match stops
 * at the nearest closing tag, where a greedy one would run on to the last. A dot matches no line
 * break, so the paragraph has to stand on one line, and without a match the summary is empty. No
 * price, closing or prerequisite is set, so these trainings are open for free registration. Review
 * counts stay between 0 and 13.
 */
const curriculumOffers = trainings.map((training): Offer => ({
  id: training.id,
  training,
  summary: /<p>(.*?)<\/p>/.exec(training.description)?.[1] ?? '',
  keywords: ['Essentials'],
  skills: [],
  nbReviews: (training.id * 5) % 14,
}));

/** Tindral's catalog, newest first. */
export const offers = [...featuredOffers, ...seriesOffers, ...curriculumOffers];
