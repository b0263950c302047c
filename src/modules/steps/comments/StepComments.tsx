import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { userSelector } from '#/core/profile/profileSelectors';
import { EventBus } from '#/core/services/EventBus';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { EmptyContent } from '#/kit/feedback/EmptyContent';
import { Loader } from '#/kit/feedback/Loader';
import { Avatar } from '#/kit/images/Avatar';
import { ScrollView, type ScrollViewHandle } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

import { StepError } from '../components/StepError';
import { fetchStepComments, fetchSubComments, refreshStepComments } from './actions';
import { AVATAR_SIZE, CommentThread } from './CommentThread';
import { COMMENT_FLAGS } from './constants';
import { commentsLastFetchDateSelector, stepCommentsForDialogGenerator } from './selectors';

interface StepCommentsProps {
  stepId: number;
  screenOrientation: ScreenOrientation;
  onShowCommentInputCallback: (parentCommentId?: number, parentUsername?: string) => void;
}

function WriteCommentPlaceholder({ onPress }: { onPress: () => void }) {
  const { img, firstname, lastname } = useAppSelector(userSelector);
  return (
    <Touchable accessibilityLabel={i18n.t('write_a_comment')} onPress={onPress} style={styles.placeholder}>
      <Avatar width={AVATAR_SIZE} imageUrl={img} firstName={firstname} lastName={lastname} />
      <ThemedText color={colors.ravenGrey}>{i18n.t('write_a_comment')}</ThemedText>
    </Touchable>
  );
}

function useScrollToEndAfterPost() {
  const list = useRef<ScrollViewHandle>(null);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const subscription = EventBus.subscribe(EventBus.EVENTS.ON_COMMENT_SENT, () => {
      clearTimeout(timer);
      timer = setTimeout(() => list.current?.scrollToEnd(), metrics.NAVIGATION_TRANSITION_DURATION);
    });
    return () => {
      EventBus.remove(subscription);
      clearTimeout(timer);
    };
  }, []);
  return list;
}

export function StepComments({ stepId, screenOrientation, onShowCommentInputCallback }: StepCommentsProps) {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(createFlagSelector(COMMENT_FLAGS.loading, true));
  const isRefreshing = useFlag(COMMENT_FLAGS.refreshing);
  const isError = useFlag(COMMENT_FLAGS.error);
  const isStored = useAppSelector(state => commentsLastFetchDateSelector(state, stepId) !== null);
  const comments = useGeneratedSelector(stepCommentsForDialogGenerator, { stepId });
  const list = useScrollToEndAfterPost();

  // Before the first paint, which would show the flags of the last fetch.
  useLayoutEffect(() => {
    dispatch(fetchStepComments(stepId));
  }, [dispatch, stepId]);

  const renderComments = () => {
    if (isError && !isStored) return <StepError />;
    if (comments.length === 0)
      return <EmptyContent text={i18n.t('oquestion_survey_empty')} iconName="comment" />;
    return comments.map(item => (
      <CommentThread
        key={item.commentId}
        item={item}
        screenOrientation={screenOrientation}
        onAddCommentCallback={onShowCommentInputCallback}
        onLoadResponsesCallback={commentId => dispatch(fetchSubComments(stepId, commentId))}
      />
    ));
  };

  if (isLoading && !isStored) return <Loader />;
  return (
    <>
      <ScrollView
        ref={list}
        style={styles.list}
        contentContainerStyle={styles.content}
        refreshing={isRefreshing}
        onRefresh={() => dispatch(refreshStepComments(stepId))}
      >
        {renderComments()}
      </ScrollView>
      <WriteCommentPlaceholder onPress={onShowCommentInputCallback} />
    </>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { flexGrow: 1, padding: metrics.PAGE_PADDING },
  placeholder: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: metrics.GRIDx3,
    paddingHorizontal: metrics.PAGE_PADDING,
    paddingVertical: metrics.GRIDx2,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
});
