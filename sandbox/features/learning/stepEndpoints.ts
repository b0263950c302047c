import { signedIn } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { recordResult, requireStep } from './enrolments';
import { isModuleOpen } from './progress';
import { navOf } from './replies';

/** A state's id differs from its step's, so that a client that mixes them up is refused. */
export const STATE_ID_OFFSET = 70_000_000;

export const stepStateEndpoints = [
  route(
    'GET',
    '/trainings/Training/getTrainingViewStepDetails/:trainingId/:stepId',
    signedIn,
    ({ state, learner, param }) => {
      const { enrolment, training, module, step, result } = requireStep(state, learner, param('stepId'));
      if (String(training.id) !== param('trainingId')) {
        throw malformed(`Step ${step.id} is not in training ${param('trainingId')}`);
      }
      return {
        step: {
          stepId: step.id,
          stepTitle: step.title,
          stepWidget: step.kind,
          userstepstateState: result.state,
        },
        nav: navOf(enrolment, { module, step }),
      };
    },
  ),
  route(
    'POST',
    '/userstepstates/UniqueUSS/:stepId',
    signedIn,
    ({ state, learner, param, body: { fields } }) => {
      const { enrolment, module, step, result } = requireStep(state, learner, param('stepId'));
      const sent = oneOf(fields, 'state', ['success', 'pending']) === 'success' ? 'success' : 'pending';
      if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(text(fields, 'date'))) {
        throw malformed('Field "date" must read YYYY-MM-DD HH:mm:ss');
      }
      if (!isModuleOpen(enrolment, module)) throw malformed(`Module ${module.id} is not open yet`, 403);
      // Reopening a finished step does not reset its state.
      const kept = result.state === 'success' ? result : ({ ...result, state: sent } as const);
      recordResult(state, learner, step.id, kept);
      return { id: STATE_ID_OFFSET + step.id, state: kept.state };
    },
  ),
  route(
    'GET',
    '/userstepstates/getCurrentUserstepstateByStepId/:stepId',
    signedIn,
    ({ state, learner, param, query }) => {
      oneOf(query, 'iduser', [String(learner.id)]);
      const { step, result } = requireStep(state, learner, param('stepId'));
      return result.state === 'notstarted' ? {} : { id: STATE_ID_OFFSET + step.id, state: result.state };
    },
  ),
  route('PUT', '/userstepstates/:id', signedIn, ({ state, learner, param, body: { fields } }) => {
    oneOf(fields, 'state', ['success']);
    const id = Number(param('id'));
    recordResult(state, learner, id - STATE_ID_OFFSET, { state: 'success' });
    return { id, state: 'success' };
  }),
];
