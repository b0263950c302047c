import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { BackLink } from '#/kit/buttons/BackLink';
import { Button } from '#/kit/buttons/Button';
import { ResultsCard } from '#/kit/cards/ResultsCard';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { FadeIn } from '#/kit/feedback/FadeIn';
import { Loader } from '#/kit/feedback/Loader';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';
import { commonStyles } from '#/kit/theme/commonStyles';

import { saveSprint } from '../actions';
import { IMAGE_SIZE, SprintPage, sprintStyles } from '../components/SprintPage';
import { SPRINT_FLAGS } from '../constants';
import { resultsSelector } from '../selectors';

function Summary() {
  const username = useAppSelector(userFirstnameSelector);
  const { nbSteps, nbDoneSteps, timeSpent } = useAppSelector(resultsSelector);
  return (
    <IllustratedPage
      image={illustrations.thumbsup}
      imageSize={IMAGE_SIZE}
      footer={
        <Button text={i18n.t('keep_going')} onPress={NavigationService.goBack} style={sprintStyles.button} />
      }
    >
      <GreetingsHeader
        headingLevel={1}
        title={i18n.t('congratulations_user', { username })}
        subtitle={i18n.t('sprint_over')}
      />
      <ResultsCard
        data={[
          { iconName: 'done', title: i18n.t('steps_done'), text: `${nbDoneSteps}/${nbSteps}` },
          { iconName: 'time', title: i18n.t('time_spent'), text: timeSpent },
        ]}
      />
    </IllustratedPage>
  );
}

const SaveError = ({ onRetry }: { onRetry: () => void }) => (
  <>
    <ErrorView
      iconName="frown-o"
      text={i18n.t('something_went_wrong')}
      buttonText={i18n.t('retry')}
      onPress={onRetry}
      style={commonStyles.ownSize}
    />
    <BackLink />
  </>
);

export function SprintResultScreen() {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(createFlagSelector(SPRINT_FLAGS.resultsLoading, true));
  const isError = useFlag(SPRINT_FLAGS.resultsError);

  // Before the first paint, which would show the last sprint's outcome.
  useLayoutEffect(() => {
    dispatch(saveSprint());
  }, [dispatch]);

  return (
    <SprintPage>
      {(isLoading || isError) && <HiddenTitle title={i18n.t('sprint')} />}
      {isLoading ? (
        <Loader />
      ) : (
        <FadeIn duration={900} fromBelow style={styles.content}>
          {isError ? <SaveError onRetry={() => dispatch(saveSprint())} /> : <Summary />}
        </FadeIn>
      )}
    </SprintPage>
  );
}

const styles = StyleSheet.create({ content: { flex: 1, justifyContent: 'center' } });
