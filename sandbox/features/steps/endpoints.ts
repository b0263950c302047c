/*
 * Joins the endpoint lists of the step features into one array, so a new list of step endpoints
 * has to be spread in here as well.
 */
import { commentEndpoints } from './comments';
import { contentEndpoints } from './content';
import { handInEndpoints } from './handIns';
import { linkPreviewEndpoints } from './linkPreviews';
import { ltiEndpoints } from './lti';
import { pageEndpoints } from './pages';
import { trackingEndpoints } from './tracking';

export const stepsEndpoints = [
  ...contentEndpoints,
  ...trackingEndpoints,
  ...commentEndpoints,
  ...handInEndpoints,
  ...ltiEndpoints,
  ...linkPreviewEndpoints,
  ...pageEndpoints,
];
