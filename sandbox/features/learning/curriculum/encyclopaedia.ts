import type { Training } from '../types';
import { bullets, online, paragraphs, picture, step } from './builders';
import { CATEGORY, TRAINING } from './ids';

export const PRODUCT_RANGES = [
  ...['Walking boots', 'Trail shoes', 'Climbing shoes', 'Socks', 'Base layers', 'Fleeces', 'Down jackets'],
  ...['Rain jackets', 'Trousers', 'Gloves', 'Daypacks', 'Trekking packs', 'Tents', 'Tarps', 'Sleeping bags'],
  ...['Sleeping mats', 'Stoves', 'Cookware', 'Water filters', 'Head torches', 'Compasses', 'Walking poles'],
  ...['Ropes', 'Harnesses', 'Helmets', 'Crampons', 'Ice axes', 'Snowshoes', 'Touring skis', 'Dry bags'],
];

const TOPICS = [
  ...['the range', 'materials', 'construction', 'sizes', 'weight', 'who buys them', 'what to ask'],
  ...['entry level', 'top of the range', 'care', 'repairs', 'warranty', 'recycling', 'accessories'],
  ...['on display', 'common mistakes', 'summary'],
];

/** 30 modules and 500 steps: the first twenty modules cover all 17 topics, the others 16. */
export const encyclopaedia: Training = {
  id: TRAINING.productEncyclopaedia,
  title: 'The product encyclopaedia',
  imageUrl: picture('packing-a-backpack'),
  type: 'elearning',
  minutes: 1500,
  categoryIds: [CATEGORY.products],
  description: paragraphs('Everything we sell, range by range, in pages of three minutes.'),
  objective: bullets('Advise in any department of the store'),
  nbSkills: PRODUCT_RANGES.length,
  rankingType: 'subscription_progress',
  modules: PRODUCT_RANGES.map((range, index) => {
    const moduleId = 12001 + index;
    const steps = TOPICS.slice(0, index < 20 ? 17 : 16).map((topic, position) =>
      step(moduleId * 100 + position + 1, 'text', `${range}: ${topic}`),
    );
    return online(moduleId, range, steps);
  }),
};
