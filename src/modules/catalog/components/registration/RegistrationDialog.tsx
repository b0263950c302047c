import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { ActionToolBar } from '#/kit/buttons/ActionToolBar';
import { Button } from '#/kit/buttons/Button';
import { createTapGuard } from '#/kit/buttons/createTapGuard';
import { useBackPress } from '#/kit/dialogs/useBackPress';

import { registerToTrainingWithOptions } from '../../actions';
import { getTrainingFlagKey } from '../../constants';
import {
  type RegistrationDialogData,
  registrationDataForDialogGenerator,
} from '../../selectors/registration';
import { useTrainingData } from '../../selectors/useTrainingData';
import { ClassroomSessionsChooser, TrainingSessionsChooser } from './sessionChoosers';
import { SessionGroupsChooser } from './SessionGroupsChooser';
import { TrainingDialog, type TrainingDialogProps } from './TrainingDialog';

type Step = 'group' | 'period' | 'classroom';

interface Choices {
  stepIndex: number;
  periodId?: number;
  sessionIds: Record<number, number>;
  groupId?: number;
}

const NO_CHOICES: Choices = { stepIndex: 0, sessionIds: {} };

const getSteps = ({
  showSessionGroups,
  showTrainingSessions,
  showPhysicalSessions,
}: RegistrationDialogData): Step[] => {
  if (showSessionGroups) return ['group'];
  const steps: Step[] = showTrainingSessions ? ['period'] : [];
  return showPhysicalSessions ? [...steps, 'classroom'] : steps;
};

const isStepValid = (
  step: Step,
  data: RegistrationDialogData,
  { periodId, sessionIds, groupId }: Choices,
) => {
  if (step === 'period') return periodId !== undefined;
  if (!data.arePhysicalSessionsMandatory) return true;
  return step === 'group' ? groupId !== undefined : data.physicalSessions.every(({ id }) => id in sessionIds);
};

/** The choices are reset each time the dialog is shown. */
function useChoices(show: boolean) {
  const [choices, setChoices] = useState(NO_CHOICES);
  const [wasShown, setWasShown] = useState(show);
  if (show !== wasShown) {
    setWasShown(show);
    if (show) setChoices(NO_CHOICES);
  }
  return [choices, (change: Partial<Choices>) => setChoices({ ...choices, ...change })] as const;
}

export function RegistrationDialog({ trainingId, show, setShow }: TrainingDialogProps) {
  const dispatch = useAppDispatch();
  const data = useTrainingData(registrationDataForDialogGenerator, trainingId);
  const isLoading = useFlag(getTrainingFlagKey('REGISTER_WITH_OPTIONS_LOADING', trainingId));
  const [choices, choose] = useChoices(show);
  // "Confirm" takes the place of "Next", and "Close" that of "Back".
  const [onFirstNext] = useState(createTapGuard);
  const [onFirstBack] = useState(createTapGuard);
  const { stepIndex, periodId, sessionIds, groupId } = choices;
  const returnToFirst = () => choose({ stepIndex: 0 });
  useBackPress(show && stepIndex > 0, returnToFirst);
  const steps = getSteps(data);
  const step = steps[stepIndex];
  if (!step) return null;

  const isLastStep = stepIndex === steps.length - 1;
  const isDisabled = !isStepValid(step, data, choices);
  const validate = () =>
    dispatch(registerToTrainingWithOptions(trainingId, periodId, sessionIds, setShow, groupId));
  const footer =
    step === 'group' ? (
      <Button
        text={i18n.t('subscribe')}
        disabled={isDisabled}
        isLoading={isLoading}
        onPress={validate}
        style={styles.subscribe}
      />
    ) : (
      <ActionToolBar
        backText={i18n.t(stepIndex === 0 ? 'close' : 'back').toUpperCase()}
        onBackPress={() => onFirstBack(() => (stepIndex === 0 ? setShow(false) : returnToFirst()))}
        buttonText={i18n.t(isLastStep ? 'validate' : 'next')}
        onButtonPress={() => onFirstNext(isLastStep ? validate : () => choose({ stepIndex: 1 }))}
        isDisabled={isDisabled}
        isLoading={isLastStep && isLoading}
        containerStyle={styles.toolBar}
      />
    );

  return (
    <TrainingDialog
      show={show}
      setShow={setShow}
      title={i18n.t('subscribe')}
      dialogContentPadding={step === 'group' ? 0 : undefined}
      FooterComponent={footer}
    >
      {step === 'group' && (
        <SessionGroupsChooser
          groups={data.sessionGroups}
          chosenId={groupId}
          onChoose={id => choose({ groupId: id })}
        />
      )}
      {step === 'period' && (
        <TrainingSessionsChooser
          periods={data.trainingSessions}
          chosenId={periodId}
          onChoose={id => choose({ periodId: id })}
        />
      )}
      {step === 'classroom' && (
        <ClassroomSessionsChooser
          modules={data.physicalSessions}
          chosenIds={sessionIds}
          onChoose={ids => choose({ sessionIds: ids })}
        />
      )}
    </TrainingDialog>
  );
}

const styles = StyleSheet.create({
  subscribe: { alignSelf: 'center', minWidth: 200 },
  toolBar: { margin: 0, alignSelf: 'stretch' },
});
