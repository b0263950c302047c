import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { userDisplayNameSelector } from '#/core/profile/profileSelectors';
import { isConnectedSelector } from '#/core/store/connection';
import { useAppDispatch, useAppSelector, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { Touchable } from '#/kit/buttons/Touchable';
import { FormInput } from '#/kit/forms/FormInput';
import { TextArea } from '#/kit/forms/TextArea';
import { HeadingText } from '#/kit/text/HeadingText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';

import { shareTrainingByEmail } from '../actions';
import { FormPage } from '../components/FormPage';
import { RecipientsField } from '../components/share/RecipientsField';
import { SharedTrainingCard } from '../components/share/SharedTrainingCard';
import { usePageLayout } from '../components/usePageLayout';
import { FLAGS } from '../constants';
import { type ShareUserRow, type TrainingHeadingData, trainingHeadingGenerator } from '../selectors/training';
import { useTrainingData } from '../selectors/useTrainingData';

const BLANK_LINE = '\n\n';

const getDefaultMessage = (trainingTitle: string, sender: string) =>
  [
    i18n.t('share_training_email_default_message', {
      trainingTitleModal: trainingTitle,
      lineBreak: BLANK_LINE,
    }),
    i18n.t('have_a_nice_day'),
    `${sender}.`,
  ].join(BLANK_LINE);

function EmailForm({ trainingId, training }: { trainingId: number; training: TrainingHeadingData }) {
  const dispatch = useAppDispatch();
  const sender = useAppSelector(userDisplayNameSelector) ?? '';
  const isConnected = useAppSelector(isConnectedSelector);
  const isSharing = useFlag(FLAGS.sharing);
  const { paddingHorizontal, paddingBottom } = usePageLayout();
  const subjectInput = useRef<TextInput>(null);
  const messageInput = useRef<TextInput>(null);
  const [recipients, setRecipients] = useState<ShareUserRow[]>([]);
  const [subject, setSubject] = useState(() =>
    i18n.t('share_training_email_default_subject', { userFullnameOrUsername: sender }),
  );
  const [message, setMessage] = useState(() => getDefaultMessage(training.title, sender));

  const inputs = [subjectInput, messageInput];
  const userIds = recipients.map(({ id }) => id);
  return (
    <View style={styles.screen}>
      <FormPage inputs={inputs}>
        <SharedTrainingCard {...training} />
        <RecipientsField
          trainingId={trainingId}
          recipients={recipients}
          onChange={setRecipients}
          otherInputs={inputs}
        />
        <FormInput
          ref={subjectInput}
          label={i18n.t('subject')}
          value={subject}
          onChangeText={setSubject}
          style={commonStyles.interfaceDirection}
        />
        <TextArea
          ref={messageInput}
          label={`${i18n.t('message')} (${i18n.t('optional')})`}
          placeholder={i18n.t('type_something')}
          value={message}
          onChangeText={setMessage}
          style={styles.message}
        />
      </FormPage>
      <View style={[styles.bar, { paddingHorizontal, paddingBottom }]}>
        <Touchable onPress={NavigationService.goBack} style={styles.cancel}>
          <HeadingText type="title1" color={colors.ravenGrey}>
            {i18n.t('cancel').toUpperCase()}
          </HeadingText>
        </Touchable>
        <Button
          text={`${i18n.t('send')} (${userIds.length})`}
          disabled={userIds.length === 0 || !subject || !message || !isConnected}
          isLoading={isSharing}
          onPress={() =>
            dispatch(shareTrainingByEmail(trainingId, subject, message, userIds, NavigationService.goBack))
          }
        />
      </View>
    </View>
  );
}

export function CatalogShareTrainingByEmailScreen({ route }: ScreenProps<'CatalogShareTrainingByEmail'>) {
  const { trainingId } = route.params;
  const training = useTrainingData(trainingHeadingGenerator, trainingId);
  return training ? <EmailForm trainingId={trainingId} training={training} /> : null;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  message: { height: 1.1 * metrics.TEXT_AREA_HEIGHT },
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingTop: metrics.GRIDx3,
    borderTopWidth: 1,
    borderTopColor: colors.catskillWhite,
  },
  cancel: { justifyContent: 'center' },
});
