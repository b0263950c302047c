import type { Learner } from '../../data/learners';
import { serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { type Fields, oneOf, optionalText } from '../../http/fields';
import { cursorPage } from '../../http/paging';
import { dayRangeTest } from '../../http/ranges';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import type { State } from '../../state';
import { offers } from '../catalog/offers';
import { categories } from '../learning/curriculum';
import { findEnrolment, pathsOf } from '../learning/enrolments';
import { levels, objectivesOf, type Perimeter, RULES } from './data';
import {
  type Assignment,
  assignmentsOf,
  childrenOf,
  finishedIn,
  objectiveProgressOf,
  pointsOf,
  secondsOf,
} from './progress';

const pointsTest = (query: Fields): ((points: number) => boolean) => {
  const range = optionalText(query, 'xp');
  if (query.gamification === undefined && range === undefined) return () => true;
  oneOf(query, 'gamification', ['true']);
  if (range !== undefined && !/^\d+_\d+$/.test(range))
    throw malformed('Field "xp" must be a range such as 20_300');
  const [from = 0, to = Infinity] = range?.split('_').map(Number) ?? [];
  return points => points > 0 && points >= from && points <= to;
};

const matching = (query: Fields) => {
  const wanted = oneOf(query, 'progress', ['notstarted', 'ongoing', 'finished']);
  const search = optionalText(query, 'search')?.trim().toLowerCase() ?? '';
  const [startsIn, endsIn] = [dayRangeTest(query, 'startdate'), dayRangeTest(query, 'enddate')];
  const hasPoints = pointsTest(query);
  return ({ status, title, start, end, points }: Assignment) =>
    status === wanted &&
    title.toLowerCase().includes(search) &&
    startsIn(start) &&
    endsIn(end) &&
    hasPoints(points);
};

const toJson = (
  learner: Learner,
  { id, title, imageUrl, start, end, progress, points, rule }: Assignment,
) => ({
  objectiveUserId: `${learner.id}${id}`,
  objectiveId: id,
  objectiveTitle: title,
  objectiveImgUrl: imageUrl,
  objectiveStartDate: start && serverDate(start),
  objectiveEndDate: end && serverDate(end),
  objectiveProgress: progress,
  objectivePoints: points,
  objectiveGamification: points > 0,
  rule,
});

const describeTarget = (state: State, learner: Learner, { type, id }: Perimeter) => {
  const find = <Item extends { id: number }>(items: Item[]) => items.find(item => item.id === id);
  switch (type) {
    case 'training': {
      const training =
        findEnrolment(state, learner, id)?.training ?? find(offers.map(offer => offer.training));
      return { trainingTitle: training?.title, objectivePerimeterImgUrl: training?.imageUrl };
    }
    case 'training_path': {
      const path = find(pathsOf(learner));
      return { trainingPathTitle: path?.name, objectivePerimeterImgUrl: path?.imageUrl };
    }
    case 'training_category': {
      const category = find(categories);
      return { trainingCategoryTitle: category?.name, objectivePerimeterImgUrl: category?.imageUrl };
    }
    case 'objective': {
      const objective = find(objectivesOf(learner));
      return {
        objectiveRecursivePerimeterTitle: objective?.title,
        objectivePerimeterImgUrl: objective?.imageUrl,
      };
    }
  }
};

export const objectivesEndpoints = [
  route('GET', '/objectives/mobile/getMyObjectives', signedIn, ({ state, learner, query }) => {
    if (String(query.types) !== String(RULES)) throw malformed(`types must list ${RULES.join(', ')}`);
    const all = assignmentsOf(state, learner);
    const found = all.filter(matching(query));
    if (oneOf(query, 'order', ['asc', 'desc']) === 'asc') found.reverse();
    return {
      ...cursorPage(query, found, assignment => toJson(learner, assignment)),
      filters: { points: { higher: String(Math.max(0, ...all.map(({ points }) => points))) } },
    };
  }),
  route('GET', '/objectives/getMyLevels', signedIn, ({ state, learner }) => {
    const earned = pointsOf(state, learner);
    return {
      currentUserLevel: levels.findLast(({ points }) => points <= earned)?.levelId ?? null,
      currentLevelXp: earned || false,
      objectiveLevels: levels.map(({ levelId, level, imageUrl, points }, index) => ({
        levelId,
        level,
        objectiveLevelImgUrl: imageUrl,
        pointsrequired: points,
        nextLevelRequiredPoints: levels[index + 1]?.points ?? '',
      })),
    };
  }),
  route('GET', '/objectives/getUserObjectiveInfo/:id/:learnerId', signedIn, ({ state, learner, param }) => {
    if (param('learnerId') !== String(learner.id))
      throw malformed('A learner reads only their own objectives');
    const objective = objectivesOf(learner).find(({ id }) => String(id) === param('id'));
    if (!objective) throw new Refusal('There is no such objective', { status: 404 });
    const perimeters = objective.perimeters.map(perimeter => ({
      objectivePerimeterType: perimeter.type,
      objectiveTargetId: perimeter.id,
      ...describeTarget(state, learner, perimeter),
    }));
    return {
      objectiveData: [{ perimeters, objectiveRuleValue: objective.minutes ?? null }],
      totalRuleValue: objective.minutes ? secondsOf(state, learner, objective) : null,
      trainingsData: finishedIn(state, learner, objective).map(({ training, lastConnection, seconds }) => ({
        trainingId: String(training.id),
        finishDate: lastConnection && serverDate(lastConnection),
        ObjectiveRuleCurrentValue: seconds,
      })),
      objectivesOfObjectiveData: childrenOf(learner, objective)
        .filter(child => objectiveProgressOf(state, learner, child) === 100)
        .map(({ id, end }) => ({ objectiveId: String(id), objectiveCompletedDate: end && serverDate(end) })),
    };
  }),
];
