import { DAY, HOUR, serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { optionalText, text } from '../../http/fields';
import { malformed } from '../../http/refusal';
import { route } from '../../http/router';
import { learnerById } from '../../learners';
import { featureState, type State } from '../../state';
import { requireStep } from '../learning/enrolments';

interface Comment {
  id: number;
  stepId: number;
  parentId: number | null;
  authorId: number;
  content: string;
  createdAt: number;
}

const [MAYA, JONAS, AMINA, TOMAS] = [42, 43, 44, 45];

/** Id, step, parent, author, text. */
const samples: [number, number, number | null, number, string][] = [
  [8001, 10801, null, AMINA, 'Where does the tent go? Customers always strap it to the outside.'],
  [8002, 10801, 8001, TOMAS, 'Split it: <strong>poles</strong> down one side, fabric in the middle.'],
  [8003, 10801, 8001, JONAS, 'And a wet flysheet goes under the lid, away from the sleeping bag.'],
  [8004, 10801, null, JONAS, 'We keep two weighted demo packs by the ramp. Let customers try both!'],
  [8005, 10801, 8004, MAYA, 'Did that on Saturday. The difference sold the pack by itself.'],
  [8006, 10801, null, TOMAS, 'A bin liner inside the pack beats any rain cover.'],
  [8007, 10101, null, TOMAS, 'Feet swell during the day, so afternoon fittings are the most reliable.'],
  [8008, 10101, 8007, AMINA, 'Good to know. I will mention it when people book.'],
  [8009, 10102, null, AMINA, 'The ramp test at the end is worth watching twice.'],
];

const commentsOf = featureState((): Comment[] =>
  samples.map(([id, stepId, parentId, authorId, content], index) => ({
    id,
    stepId,
    parentId,
    authorId,
    content: `<p>${content}</p>`,
    createdAt: Date.now() - 6 * DAY + index * 13 * HOUR,
  })),
);

const repliesTo = (state: State, id: number) => commentsOf(state).filter(({ parentId }) => parentId === id);

const toJson = (state: State, { id, authorId, content, createdAt }: Comment) => {
  const { firstname = '', lastname = '', imgUrl = '' } = learnerById(state, authorId) ?? {};
  return {
    commentId: id,
    commentContent: content,
    commentDate: serverDate(createdAt),
    userDisplayName: `${firstname} ${lastname}`,
    userFirstname: firstname,
    userLastname: lastname,
    userPicture: imgUrl,
  };
};

const requireThread = (state: State, id: string) => {
  const comment = commentsOf(state).find(
    candidate => String(candidate.id) === id && candidate.parentId === null,
  );
  if (!comment) throw malformed(`There is no top-level comment "${id}"`);
  return comment;
};

export const commentEndpoints = [
  route('GET', '/stepcomments/getStepComments/:id', signedIn, ({ state, learner, param }) => {
    const { step } = requireStep(state, learner, param('id'));
    return commentsOf(state)
      .filter(({ stepId, parentId }) => stepId === step.id && parentId === null)
      .map(comment => ({ ...toJson(state, comment), nbComments: repliesTo(state, comment.id).length }));
  }),
  route('GET', '/stepcomments/getStepSubComments/:id', signedIn, ({ state, learner, param }) => {
    const { id, stepId } = requireThread(state, param('id'));
    requireStep(state, learner, stepId);
    return repliesTo(state, id).map(reply => ({ ...toJson(state, reply), commentIdParent: id }));
  }),
  route('POST', '/stepcomments', signedIn, ({ state, learner, body: { fields } }) => {
    const { step } = requireStep(state, learner, text(fields, 'idstep'));
    const parentId = optionalText(fields, 'idparent');
    const parent = parentId === undefined ? undefined : requireThread(state, parentId);
    if (parent && parent.stepId !== step.id) throw malformed(`Comment ${parent.id} belongs to another step`);
    const content = text(fields, 'content');
    if (!/^<p>([^<>]|<br>)+<\/p>$/.test(content))
      throw malformed('"content" must be one paragraph of escaped text');

    const comments = commentsOf(state);
    const id = Math.max(...comments.map(comment => comment.id)) + 1;
    const createdAt = Date.now();
    comments.push({
      id,
      stepId: step.id,
      parentId: parent?.id ?? null,
      authorId: learner.id,
      content,
      createdAt,
    });
    return { id, idparent: parent?.id ?? null, content, createdate: serverDate(createdAt) };
  }),
];
