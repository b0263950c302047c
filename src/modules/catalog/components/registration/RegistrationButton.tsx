import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { registerToTraining } from '../../actions';
import { getTrainingFlagKey } from '../../constants';
import { trainingRegistrationButtonGenerator } from '../../selectors/registration';
import { useTrainingData } from '../../selectors/useTrainingData';
import type { SetDialogShown } from '../../types';

interface RegistrationButtonProps {
  trainingId: number;
  title?: string;
  setShowPrerequisitesDialog: SetDialogShown;
  setShowRegistrationDialog: SetDialogShown;
}

function Notice({ text }: { text: string }) {
  return (
    <ThemedText size="s" align="center" color={colors.ravenGrey} useDefaultLineHeight>
      {text}
    </ThemedText>
  );
}

export const RegistrationButton = memo(function RegistrationButton({
  trainingId,
  title,
  setShowPrerequisitesDialog,
  setShowRegistrationDialog,
}: RegistrationButtonProps) {
  const dispatch = useAppDispatch();
  const state = useTrainingData(trainingRegistrationButtonGenerator, trainingId);
  const isRegistering = useFlag(getTrainingFlagKey('REGISTER_LOADING', trainingId));
  const isSendingOptions = useFlag(getTrainingFlagKey('REGISTER_WITH_OPTIONS_LOADING', trainingId));
  if (!state?.canRegister) return null;

  const { arePrerequisitesDone, isRegistered, isPending, isBlocked, price } = state;
  const getButtonProps = () => {
    if (!arePrerequisitesDone)
      return { text: i18n.t('show_prerequisites'), onPress: () => setShowPrerequisitesDialog(true) };
    if (isRegistered) {
      return {
        text: i18n.t('view_training'),
        disabled: isBlocked,
        onPress: () => NavigationService.navigate('Training', { trainingId, title }),
      };
    }
    if (isPending) return { text: i18n.t('pending_validation'), disabled: true };
    return {
      text: i18n.t('sign_up'),
      disabled: Boolean(price),
      isLoading: isRegistering || isSendingOptions,
      onPress: () =>
        dispatch(registerToTraining(trainingId, setShowPrerequisitesDialog, setShowRegistrationDialog)),
    };
  };

  return (
    <View style={styles.block}>
      {price ? (
        <View>
          <HeadingText
            type="title5"
            align="center"
          >{`${price} ${i18n.t('euros').toUpperCase()}`}</HeadingText>
          {arePrerequisitesDone && !isPending && <Notice text={i18n.t('mobile_payment')} />}
        </View>
      ) : null}
      {!arePrerequisitesDone && <Notice text={i18n.t('complete_prerequisites')} />}
      <Button {...getButtonProps()} />
    </View>
  );
});

const styles = StyleSheet.create({
  block: { gap: metrics.GRIDx2, width: '100%', maxWidth: 420, alignSelf: 'center' },
});
