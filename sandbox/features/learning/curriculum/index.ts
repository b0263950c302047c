import { picture } from './builders';
import { customerTrainings } from './customers';
import { CATEGORY } from './ids';
import { productTrainings } from './products';
import { safetyTrainings } from './safety';
import { workplaceTrainings } from './workplace';

export const categories = [
  { id: CATEGORY.products, name: 'Products', imageUrl: picture('tents-for-every-season') },
  { id: CATEGORY.customers, name: 'Customers', imageUrl: picture('listening-to-customers') },
  { id: CATEGORY.safety, name: 'Safety', imageUrl: picture('fire-safety') },
  { id: CATEGORY.workingAtTindral, name: 'Working at Tindral', imageUrl: picture('welcome-to-tindral') },
];

/** The trainings that Tindral's sample learners are enrolled in. */
export const trainings = [
  ...productTrainings,
  ...customerTrainings,
  ...safetyTrainings,
  ...workplaceTrainings,
].sort((a, b) => a.id - b.id);
