/*
 * Shows the task of a file upload step and accepts the learner's file for it. The file itself is
 * uploaded beforehand through another endpoint; the validate request just names it by id.
 * Validation checks that the upload belongs to this learner and step, remembers its name and URL
 * in the feature state, and records the step as a success. The GET endpoint then reads the same
 * map to show what was handed in.
 */
import { uploadedFile } from '../../endpoints/uploads';
import { signedIn } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { featureState } from '../../state';
import { bullets, paragraphs } from '../learning/curriculum/builders';
import { recordResult } from '../learning/enrolments';
import { contentRoute, requireStepOfKind } from './contentRoute';

const STOCK_COUNT_STEP = 11202;

const STOCK_COUNT = paragraphs(
  'Count one bay of the stockroom and compare it with the system. Hand in your sheet, with a reason for each difference.',
);

const FITTING_RECORD =
  paragraphs(
    'Fit a customer or a colleague, and hand in the record. A photo of the card is fine. It should show:',
  ) +
  bullets(
    'The measurements of both feet',
    'The boots you tried, and why',
    'What you changed after the ramp test',
  );

/** What the sample learners handed in before the sandbox started. */
const EARLIER_FILE = { name: 'stock-count.pdf', url: '{{origin}}/storage/documents/boot-fitting-guide.pdf' };

/** By learner id and step id. */
const handInsOf = featureState(() => new Map<string, { name: string; url: string }>());

export const handInEndpoints = [
  contentRoute('/step_fileupload', 'fileupload', ({ state, learner, step, result }) => {
    // A step that is already a success but has no entry in the map was passed without a hand-in
    // here, so it shows the sample file. In any other state name and url are null. An entry in the
    // map takes precedence over both.
    const earlier = result.state === 'success' ? EARLIER_FILE : { name: null, url: null };
    return {
      description: step.id === STOCK_COUNT_STEP ? STOCK_COUNT : FITTING_RECORD,
      ...(handInsOf(state).get(`${learner.id}/${step.id}`) ?? earlier),
    };
  }),
  route('POST', '/step_fileupload/validate/:id', signedIn, ({ state, learner, param, body: { fields } }) => {
    const { step, training } = requireStepOfKind(state, learner, param('id'), 'fileupload');
    oneOf(fields, 'state', ['success']);
    // The form repeats the learner's id, which must match the learner of the access token.
    oneOf(fields, 'iduser', [String(learner.id)]);
    const { name, url, bucket, path, learnerId } = uploadedFile(state, text(fields, 'idfile'));
    // The upload must come from the same learner and lie in the folder of this training and step.
    // For step 11202 in a training with the id 112, bucket and path must join to
    // training/stepuploadfile/112/11202/, including the last slash.
    if (
      learnerId !== learner.id ||
      `${bucket}/${path}` !== `training/stepuploadfile/${training.id}/${step.id}/`
    ) {
      throw malformed(`"${name}" was not uploaded for this step`);
    }
    // Stored only after all checks have passed. A second hand-in for the same step replaces the
    // first.
    handInsOf(state).set(`${learner.id}/${step.id}`, { name, url });
    recordResult(state, learner, step.id, { state: 'success' });
    return { state: 'success' };
  }),
];
