/*
 * Collects the routes of the catalogue and defines those for details, favourites and the training
 * programme. Routes that name a training pass its id through requireOffer before they do anything
 * with it. The programme takes two calls: the first hands out a token and a document id, the
 * second expects that token and returns the address of the guide.
 */
import { signedIn } from '../../http/access';
import { oneOf } from '../../http/fields';
import { type Route, route } from '../../http/router';
import { detailsOf, GUIDE_URL } from './details';
import { choicesOf, requireOffer } from './model';
import { registrationEndpoints } from './registration';
import { reviewEndpoints } from './reviews';
import { searchEndpoint } from './search';
import { sharingEndpoints } from './sharing';

const PROGRAM_DOCUMENT_ID = 79001;

/**
 * Derived from the learner's id, so nothing has to be stored between the two calls: learner 7 gets
 * program-for-7, and the download computes it again to compare.
 */
const programToken = (learnerId: number) => `program-for-${learnerId}`;

const favoriteEndpoint = (act: 'favorite' | 'unfavorite') =>
  route('POST', `/trainings/${act}Training/:id`, signedIn, call => {
    const { id } = requireOffer(call.learner, call.param('id'));
    const choices = choicesOf(call);
    // The id is taken out in both cases. Marking a favourite again therefore moves it to the front
    // without doubling it: [2003, 2005] with 2005 becomes [2005, 2003]. Removing one that is not
    // listed changes nothing.
    const others = choices.favoriteIds.filter(other => other !== id);
    choices.favoriteIds = act === 'favorite' ? [id, ...others] : others;
    return { success: true };
  });

export const catalogEndpoints: Route[] = [
  searchEndpoint,
  route('GET', '/trainings/Quillstore/getQuillstoreTrainingDetails/:id', signedIn, call =>
    detailsOf(call, requireOffer(call.learner, call.param('id'))),
  ),
  favoriteEndpoint('favorite'),
  favoriteEndpoint('unfavorite'),
  route('GET', '/documents/getTrainingProgram/:id', signedIn, ({ learner, query, param }) => {
    oneOf(query, 'type', ['trainingProgram']);
    const { hasMedia } = requireOffer(learner, param('id'));
    // An offer without media is answered with an empty object instead of a refusal.
    return hasMedia ? { token: programToken(learner.id), iddocument: PROGRAM_DOCUMENT_ID } : {};
  }),
  route('GET', `/documents/downloadDocument/${PROGRAM_DOCUMENT_ID}`, signedIn, ({ learner, query }) => {
    oneOf(query, 'token', [programToken(learner.id)]);
    return { url: GUIDE_URL };
  }),
  ...registrationEndpoints,
  ...reviewEndpoints,
  ...sharingEndpoints,
];
