/*
 * Holds what the step endpoints share: finding a learner's step, refusing it if it is of another
 * kind, and wrapping a content function into a signed-in GET route.
 */
import type { Learner } from '../../data/learners';
import { signedIn } from '../../http/access';
import { oneOf } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { type Call, route } from '../../http/router';
import type { State } from '../../state';
import { requireStep } from '../learning/enrolments';
import type { StepKind } from '../learning/types';

export const requireStepOfKind = (state: State, learner: Learner, stepId: string, kind: StepKind) => {
  const place = requireStep(state, learner, stepId);
  // A step that exists but has another kind is a malformed request, so handlers can rely on the
  // kind without testing it again.
  if (place.step.kind !== kind)
    throw malformed(`Step ${stepId} is of the kind ${place.step.kind}, not ${kind}`);
  return place;
};

export type ContentCall = Call & { learner: Learner } & ReturnType<typeof requireStep>;

/** GET `<path>/<step id>?visualization=true`, for the steps of one kind. */
export const contentRoute = (path: `/${string}`, kind: StepKind, contentOf: (call: ContentCall) => object) =>
  route('GET', `${path}/:id` as '/:id', signedIn, call => {
    // Called for its check alone; the result is dropped.
    oneOf(call.query, 'visualization', ['true']);
    const place = requireStepOfKind(call.state, call.learner, call.param('id'), kind);
    // The fields of place are spread last, so they win over fields of the same name in the call.
    // The id comes first, so contentOf should not return one of its own.
    return { id: place.step.id, ...contentOf({ ...call, ...place }) };
  });
