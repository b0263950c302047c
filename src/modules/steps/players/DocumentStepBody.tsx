import { useEffect, useState } from 'react';

import { colors } from '#/core/colors';
import { AUDIO_TYPE, DOCUMENT_TYPE, IMAGE_TYPE, VIDEO_TYPE } from '#/core/content/fileTypes';
import { useAppSelector, useGeneratedSelector } from '#/core/store/hooks';
import { PdfViewer } from '#/kit/media/PdfViewer';
import { ThemedText } from '#/kit/text/ThemedText';
import { documentStepGenerator, isDownloadShowingSelector, type StepBodyProps } from '#/modules/learning';
import { files } from '#/platform/files';

import { Loaded } from '../components/Loaded';
import { READING_STYLE, ReadingPage } from '../components/ReadingPage';
import { StepError } from '../components/StepError';
import { AudioStepBody } from './AudioStepBody';
import { LinkPreviewView } from './LinkPreviewView';
import { VideoStepBody } from './VideoStepBody';
import { WebDocumentView } from './WebDocumentView';
import { ZoomableImageView } from './ZoomableImageView';

const TextFileView = ({ url }: { url: string }) => (
  <Loaded load={() => files.readText(url)}>
    {text => (
      <ReadingPage>
        <ThemedText color={colors.black} style={READING_STYLE}>
          {text}
        </ThemedText>
      </ReadingPage>
    )}
  </Loaded>
);

function DownloadedFileView({ box, ...props }: StepBodyProps & { box: { type?: string; file: string } }) {
  const { type, file } = box;
  switch (type) {
    case DOCUMENT_TYPE:
      return file.endsWith('.txt') ? <TextFileView url={file} /> : <PdfViewer uri={file} />;
    case IMAGE_TYPE:
      return <ZoomableImageView src={file} title={props.stepTitle} />;
    case AUDIO_TYPE:
      return <AudioStepBody url={file} title={props.stepTitle} />;
    case VIDEO_TYPE:
      return <VideoStepBody {...props} content={{ url: file, type: 'regular' }} />;
    default:
      return <StepError />;
  }
}

export function DocumentStepBody(props: StepBodyProps) {
  const { stepId, stepTitle, showDownloadButton } = props;
  const content = useGeneratedSelector(documentStepGenerator, { stepId });
  const isDownload = useAppSelector(isDownloadShowingSelector);
  // A late response must not take the file away while it is being read.
  const [box] = useState(content?.box);

  const downloadableId = content?.canDownload ? content.boxid : undefined;
  useEffect(() => {
    if (downloadableId) showDownloadButton(downloadableId);
  }, [downloadableId, showDownloadButton]);

  if (!content) return null;
  if (isDownload) return box ? <DownloadedFileView {...props} box={box} /> : <StepError />;
  if (content.documentType === 'upload') return <WebDocumentView url={content.url} title={stepTitle} />;
  if (content.documentType === 'embed') return <LinkPreviewView url={content.embedUrl} title={stepTitle} />;
  return <StepError />;
}
