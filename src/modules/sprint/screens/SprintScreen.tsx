import { useLayoutEffect } from 'react';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { userFirstnameSelector } from '#/core/profile/profileSelectors';
import { Analytics } from '#/core/services/Analytics';
import { createFlagSelector } from '#/core/store/flags';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { HiddenTitle } from '#/kit/accessibility/HiddenText';
import { BackLink } from '#/kit/buttons/BackLink';
import { Button } from '#/kit/buttons/Button';
import { ResultsCard } from '#/kit/cards/ResultsCard';
import { ErrorView } from '#/kit/feedback/ErrorView';
import { Loader } from '#/kit/feedback/Loader';
import { GreetingsHeader } from '#/kit/headers/GreetingsHeader';
import { IllustratedPage } from '#/kit/headers/IllustratedPage';

import { generateSprint } from '../actions';
import { IMAGE_SIZE, SprintPage, sprintStyles } from '../components/SprintPage';
import { SPRINT_FLAGS } from '../constants';
import { formatStepRoute } from '../formatters';
import { firstStepSelector, nbStepsSelector } from '../selectors';
import type { SprintStep } from '../types';

function SprintStartView({ minutes, firstStep }: { minutes: number; firstStep: SprintStep }) {
  const username = useAppSelector(userFirstnameSelector);
  const nbSteps = useAppSelector(nbStepsSelector);

  const launch = () => {
    Analytics.logEvent('LaunchSprintFirstStep', { duration: minutes, nbSteps });
    NavigationService.replace('StepSprint', formatStepRoute(firstStep));
  };

  return (
    <IllustratedPage
      image={illustrations.school}
      imageSize={IMAGE_SIZE}
      footer={
        <>
          <Button text={i18n.t('lets_go')} onPress={launch} style={sprintStyles.button} />
          <BackLink />
        </>
      }
    >
      <GreetingsHeader
        headingLevel={1}
        title={i18n.t('lets_go_user', { username })}
        subtitle={i18n.t('sprint_start')}
      />
      <ResultsCard
        data={[
          { iconName: 'done', title: i18n.t('trainings_steps'), text: nbSteps },
          { iconName: 'time', title: i18n.t('quizz_time'), text: i18n.t('time.n_minutes', { minutes }) },
        ]}
      />
    </IllustratedPage>
  );
}

export function SprintScreen({ route }: ScreenProps<'Sprint'>) {
  const minutes = route.params.duration;
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector(createFlagSelector(SPRINT_FLAGS.loading, true));
  const isError = useFlag(SPRINT_FLAGS.error);
  const firstStep = useAppSelector(firstStepSelector);

  // Before the first paint, which would show the last sprint.
  useLayoutEffect(() => {
    dispatch(generateSprint(minutes * 60));
  }, [dispatch, minutes]);

  const isReady = !isLoading && !isError && firstStep;
  const renderContent = () => {
    if (isLoading) {
      return (
        <>
          <Loader />
          <BackLink />
        </>
      );
    }
    if (isReady) return <SprintStartView minutes={minutes} firstStep={firstStep} />;
    return (
      <ErrorView
        iconName="module-enquete"
        text={i18n.t('sprint_create_error')}
        buttonText={i18n.t('back')}
        onPress={NavigationService.goBack}
      />
    );
  };
  return (
    <SprintPage>
      {!isReady && <HiddenTitle title={i18n.t('sprint')} />}
      {renderContent()}
    </SprintPage>
  );
}
