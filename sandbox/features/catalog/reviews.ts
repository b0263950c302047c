/*
 * Serves the reviews of a training and takes new ones. Each training's list lives in the state,
 * filled with sample reviews on first use and kept newest first, and reviewsOf gives readers and
 * writers that same array. A post goes through the field checks and canWriteReview to the front of
 * the list. The public endpoint shows only shared reviews and computes its statistics from these.
 */
import { DAY, serverDate } from '../../dates';
import { signedIn } from '../../http/access';
import { oneOf, text } from '../../http/fields';
import { cursorPage } from '../../http/paging';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';
import { nameOf } from '../../learners';
import { sum } from '../../numbers';
import { featureState, type State } from '../../state';
import { colleagues } from '../community/data';
import { personOf } from '../community/model';
import { type Caller, hasCompleted, refuseUnknownFields, requireOffer } from './model';
import type { Offer } from './types';

interface Review {
  id: number;
  authorId: number;
  /**
   * From 0 to 5, as a posted review may give 0.
   */
  stars: number;
  title: string;
  content: string;
  createdAt: number;
  /**
   * A review that is not shared stays out of the public list and its statistics, but still counts
   * as the author's one review.
   */
  isShared: boolean;
}

/**
 * Applies to the text, not to the title, with each line break counted once.
 */
const MAX_LENGTH = 256;

const OPINIONS: [stars: number, title: string, content: string][] = [
  [
    5,
    'Used it the same afternoon',
    'A customer asked exactly this an hour after I finished. For once I had the answer ready.',
  ],
  [4, 'Clear and to the point', 'No filler, and short enough for a quiet moment on the shop floor.'],
  [5, 'Should be part of every first week', 'I have worked here for six years and still learned two things.'],
  [
    3,
    'Good start, but I wanted more',
    'Fine for new colleagues. A second part with harder cases would be welcome.',
  ],
  [5, 'Great examples', 'The customer stories sound like our Saturdays.'],
  [4, 'Worth the time', 'I went through it on the bus and took notes for the team.'],
  [2, 'A little dated', 'Some of the products that it mentions left the range last spring.'],
];

/**
 * The training's id sets where the rotation through opinions and colleagues starts, so
 * neighbouring trainings differ. Id 2012 with five reviews starts at 2012 % 7 = 3, which gives 3,
 * 5, 4, 2 and 5 stars, written 2, 5, 8, 11 and 14 days ago. The slice caps the count at the number
 * of colleagues, so the rotation never comes back to the same author within a training.
 */
const sampleReviews = ({ id, nbReviews = 0 }: Offer) =>
  colleagues.slice(0, nbReviews).map((_, index): Review => {
    const [stars = 5, title = '', content = ''] = OPINIONS[(id + index) % OPINIONS.length] ?? [];
    const authorId = colleagues[(id + index) % colleagues.length]?.id ?? 0;
    return {
      id: id * 1000 + index,
      authorId,
      stars,
      title,
      content,
      createdAt: Date.now() - (2 + 3 * index) * DAY,
      isShared: true,
    };
  });

const reviewsByTraining = featureState(() => new Map<number, Review[]>());

/** Newest first. */
const reviewsOf = (state: State, offer: Offer) => {
  const reviews = reviewsByTraining(state).get(offer.id) ?? sampleReviews(offer);
  // Stored at once, so that the sample dates stay put and a posted review lands in the list that
  // later calls read.
  reviewsByTraining(state).set(offer.id, reviews);
  return reviews;
};

const findOwnReview = ({ state, learner }: Caller, offer: Offer) =>
  reviewsOf(state, offer).find(({ authorId }) => authorId === learner.id);

/**
 * One review per learner and training, and only after completion. The post endpoint applies this
 * same rule before it writes.
 */
export const canWriteReview = (caller: Caller, offer: Offer) =>
  hasCompleted(caller, offer.id) && !findOwnReview(caller, offer);

/**
 * Finds the review even when it is not shared. Some keys are spelt differently from those of
 * reviewJson, such as reviewUserfirstname against reviewUserFirstname, so the two shapes can't
 * replace each other.
 */
export const ownReviewOf = (caller: Caller, offer: Offer) => {
  const review = findOwnReview(caller, offer);
  if (!review) return null;
  const { learner } = caller;
  return {
    reviewUserfirstname: learner.firstname,
    reviewUserlastname: learner.lastname,
    reviewUserdisplayname: nameOf(learner),
    reviewValue: review.stars,
    reviewTitle: review.title,
    reviewReviewcontent: review.content,
    reviewCreatedate: serverDate(review.createdAt),
    reviewShare: review.isShared ? 1 : 0,
    userImgUrl: learner.imgUrl,
    userImgUrlTablet: learner.imgUrl,
  };
};

const reviewJson = (state: State, review: Review) => {
  const author = personOf(state, review.authorId);
  return {
    reviewId: String(review.id),
    reviewUserFirstname: author.firstname,
    reviewUserLastname: author.lastname,
    reviewUserDisplayName: nameOf(author),
    reviewValue: review.stars,
    reviewTitle: review.title,
    reviewReviewContent: review.content,
    reviewCreateDate: serverDate(review.createdAt),
    userImgUrlMobile: author.imgUrl,
    userImgUrlTablet: author.imgUrl,
  };
};

const statisticsOf = (reviews: Review[]) => {
  // Without this case the average would be 0 / 0 and read NaN.
  if (reviews.length === 0) return { nbReviews: 0, average: '0', percentDistribution: {} };
  // Each share is rounded by itself, so the sum may miss 100: three reviews with different stars
  // give 33 each, 99 in all.
  const percentOf = (value: number) =>
    Math.round((100 * reviews.filter(({ stars }) => stars === value).length) / reviews.length);
  return {
    nbReviews: reviews.length,
    average: (sum(reviews.map(({ stars }) => stars)) / reviews.length).toFixed(1),
    percentDistribution: Object.fromEntries([1, 2, 3, 4, 5].map(value => [value, percentOf(value)])),
  };
};

export const reviewEndpoints = [
  route('GET', '/reviews/mobile/getReviewsByTraining/:id', signedIn, ({ state, learner, query, param }) => {
    refuseUnknownFields(query, /^(size|order|after)$/);
    const shared = reviewsOf(state, requireOffer(learner, param('id'))).filter(({ isShared }) => isShared);
    // The filter has made a new array, so reversing it leaves the stored order alone.
    if (oneOf(query, 'order', ['asc', 'desc']) === 'asc') shared.reverse();
    // The statistics cover all shared reviews, not just those on the page.
    return { ...cursorPage(query, shared, review => reviewJson(state, review)), stats: statisticsOf(shared) };
  }),
  route('POST', '/reviews/Quillstore/post_review/:id', signedIn, call => {
    const offer = requireOffer(call.learner, call.param('id'));
    const { fields } = call.body;
    refuseUnknownFields(fields, /^review-(title|content|value|share)$/);
    const [title, content] = [text(fields, 'review-title'), text(fields, 'review-content')];
    // Multipart forms send a line break as two characters.
    const length = content.replaceAll('\r\n', '\n').length;
    if (!title.trim() || !content.trim() || length > MAX_LENGTH)
      throw malformed(`A review needs a title and a text of up to ${MAX_LENGTH} characters`);
    const stars = Number(oneOf(fields, 'review-value', ['0', '1', '2', '3', '4', '5']));
    const isShared = oneOf(fields, 'review-share', ['true', 'false']) === 'true';
    if (!canWriteReview(call, offer))
      throw new Refusal('The training is not completed, or already reviewed', { status: 409 });
    const reviews = reviewsOf(call.state, offer);
    // Adding at the front keeps the list newest first. The length is read before the insertion:
    // five samples for training 2012 end in 000 to 004, so the next id is 2012005.
    reviews.unshift({
      id: offer.id * 1000 + reviews.length,
      authorId: call.learner.id,
      stars,
      title,
      content,
      createdAt: Date.now(),
      isShared,
    });
    return { success: true };
  }),
];
