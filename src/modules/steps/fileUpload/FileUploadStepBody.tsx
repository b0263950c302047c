import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { LinkService } from '#/core/services/LinkService';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { Touchable } from '#/kit/buttons/Touchable';
import { AttachmentPicker } from '#/kit/forms/AttachmentPicker';
import { HeadingText } from '#/kit/text/HeadingText';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import { fileUploadStepGenerator, type StepBodyProps } from '#/modules/learning';

import { ReadingPage, ReadingText } from '../components/ReadingPage';
import { getUploadLoadingFlag } from '../constants';
import { selectAttachment } from './actions';

export function FileUploadStepBody({ trainingId, stepId }: StepBodyProps) {
  const dispatch = useAppDispatch();
  const { primary } = useColors();
  const content = useGeneratedSelector(fileUploadStepGenerator, { stepId });
  const isLoading = useFlag(getUploadLoadingFlag(trainingId, stepId));
  if (!content) return null;

  const { description, fileName, fileUrl } = content;
  return (
    <ReadingPage>
      <ReadingText html={description} />
      <View style={styles.picker}>
        <AttachmentPicker
          icon="document"
          placeholderText={i18n.t('upload_file')}
          isLoading={isLoading}
          onPress={() => dispatch(selectAttachment(trainingId, stepId))}
        />
      </View>
      {fileName !== '' && fileUrl !== '' && (
        <Touchable
          accessibilityRole="link"
          hitSlop={0}
          onPress={() => LinkService.openUrl(fileUrl)}
          style={styles.link}
        >
          <HeadingText type="link" weight="bold" color={primary}>
            {fileName}
          </HeadingText>
        </Touchable>
      )}
    </ReadingPage>
  );
}

const styles = StyleSheet.create({
  picker: { marginTop: metrics.GRIDx3 },
  link: { alignSelf: 'flex-start', maxWidth: '100%', paddingVertical: metrics.GRIDx3 },
});
