import { StyleSheet, View } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { LinkService } from '#/core/services/LinkService';
import { useAppDispatch, useGeneratedSelector } from '#/core/store/hooks';
import { AttachmentPicker } from '#/kit/forms/AttachmentPicker';
import { HTMLView } from '#/kit/html/HTMLView';
import { OpenAnswerField, OpenAnswerText } from '#/kit/questions/OpenAnswer';
import { useQuestionCard } from '#/kit/questions/QuestionCard';
import { questionStyles } from '#/kit/questions/questionStyles';
import { escapeHtml } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';
import {
  answerAttachmentsGenerator,
  clearAttachment,
  DOCUMENT_TYPE_DOCUMENT,
  DOCUMENT_TYPE_VIDEO,
  openQAnswerGenerator,
  openQCorrectionGenerator,
  selectAttachment,
  STATE_CORRECTION,
  STATE_IN_PROGRESS,
  VIDEO_RECORDING_MAX_DURATION,
} from '#/modules/learning';
import { files } from '#/platform/files';
import type { TextKey } from '#/translations/table';

import { QuestionExplanation, QuestionLayout } from './QuestionLayout';
import type { QuestionViewProps } from './types';
import { useAnswer } from './useAnswer';

type OpenQuestionProps = QuestionViewProps<'openchoice'>;

function AttachmentPickers({ content, type, trainingId }: OpenQuestionProps) {
  const dispatch = useAppDispatch();
  const attachments = useGeneratedSelector(answerAttachmentsGenerator, { content, type });
  if (!attachments) return null;
  const { idStep: stepId, questionanswerId: answerId } = content;
  const recordVideo = async () => {
    const params = { trainingId, stepId, answerId };
    // A recording that was not uploaded can be sent again, unless the phone has cleared the app's cache.
    const video = attachments.video?.uri;
    const isThere = video && (video.startsWith('blob:') || (await files.exists(video)));
    if (isThere) NavigationService.navigate('ExamCameraPreview', { ...params, video });
    else NavigationService.navigate('ExamCamera', params);
  };
  return (
    <View style={styles.attachments}>
      <AttachmentPicker
        icon="video"
        placeholderText={i18n.t('record_video', { nbMin: VIDEO_RECORDING_MAX_DURATION })}
        value={attachments.video?.name}
        isLoading={attachments.video?.isLoading}
        onPress={() => void recordVideo()}
        onDelete={() => dispatch(clearAttachment(stepId, answerId, DOCUMENT_TYPE_VIDEO))}
      />
      <AttachmentPicker
        icon="document"
        placeholderText={i18n.t('upload_document')}
        value={attachments.document?.name}
        isLoading={attachments.document?.isLoading}
        onPress={() => dispatch(selectAttachment(trainingId, stepId, answerId, DOCUMENT_TYPE_DOCUMENT))}
        onDelete={() => dispatch(clearAttachment(stepId, answerId, DOCUMENT_TYPE_DOCUMENT))}
      />
    </View>
  );
}

function AnswerForm(props: OpenQuestionProps) {
  const [text = '', storeAnswer] = useAnswer(props.content);
  return (
    <>
      <OpenAnswerField initialText={text} isReadOnly={props.isSwiping} onChange={storeAnswer} />
      <AttachmentPickers {...props} />
    </>
  );
}

const ATTACHMENT_LINKS = [
  {
    key: 'video',
    icon: 'video',
    label: 'video_answer',
    open: (url: string) => NavigationService.navigate('VideoAttachment', { url }),
  },
  {
    key: 'audio',
    icon: 'video',
    label: 'video_answer',
    open: (url: string) => NavigationService.navigate('AudioAttachment', { url }),
  },
  {
    key: 'document',
    icon: 'document',
    label: 'attached_document',
    open: (boxId: string) => NavigationService.navigate('DocumentAttachment', { boxId }),
  },
  { key: 'file', icon: 'scorm', label: 'attached_document', open: (url: string) => LinkService.openUrl(url) },
] as const;

function UserAnswer({ content, type }: OpenQuestionProps) {
  const answer = useGeneratedSelector(openQAnswerGenerator, { content, type });
  return (
    <View style={styles.attachments}>
      {answer.text ? <OpenAnswerText text={answer.text} /> : null}
      {ATTACHMENT_LINKS.map(({ key, icon, label, open }) => {
        const target = answer[key];
        if (!target) return null;
        return (
          <AttachmentPicker
            key={key}
            icon={icon}
            placeholderText={i18n.t(label)}
            onPress={() => open(target)}
          />
        );
      })}
    </View>
  );
}

const paragraph = (text: string) => `<p>${escapeHtml(text)}</p>`;
const section = (title: TextKey, html: string) => `<p><b>${escapeHtml(i18n.t(title))}</b></p>${html}`;

function Correction({ content, type }: OpenQuestionProps) {
  const { contentWidth } = useQuestionCard();
  const correction = useGeneratedSelector(openQCorrectionGenerator, { content, type });
  if (!correction) return null;
  const sections = correction.pending
    ? [paragraph(i18n.t('oquestion_pending_correction'))]
    : [
        correction.mark && section('oquestion_correction_score', paragraph(correction.mark)),
        correction.content && section('oquestion_correction', correction.content),
        correction.comment && section('oquestion_correction_comment', correction.comment),
      ];
  return sections.map((html, index) =>
    html ? (
      <HTMLView
        key={index}
        html={html}
        baseFontStyle={questionStyles.paragraph}
        mediaMaxWidth={contentWidth}
      />
    ) : null,
  );
}

export function OpenQuestionContainer(props: OpenQuestionProps) {
  const { content, stepState } = props;
  if (stepState === STATE_CORRECTION) {
    return (
      <View style={questionStyles.stack}>
        <UserAnswer {...props} />
        <QuestionExplanation explanation={content.explication} />
        <View style={styles.correction}>
          <Correction {...props} />
        </View>
      </View>
    );
  }
  return (
    <QuestionLayout content={content} stepState={stepState} instructions="oquestion_instructions">
      {stepState === STATE_IN_PROGRESS ? <AnswerForm {...props} /> : <UserAnswer {...props} />}
    </QuestionLayout>
  );
}

const styles = StyleSheet.create({
  attachments: { gap: metrics.GRIDx2 },
  correction: { gap: metrics.GRIDx2 },
});
