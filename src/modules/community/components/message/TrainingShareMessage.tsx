import { memo, use } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { ThumbnailTitle } from '#/kit/cards/ThumbnailTitle';
import { HTMLView } from '#/kit/html/HTMLView';
import { escapeHtml } from '#/kit/text/plainText';
import { metrics } from '#/kit/theme/metrics';

import type { SharedTrainingView } from '../../selectors/views';
import { useContentWidth } from '../layout';
import { MessageTouchable, SelectMessageContext } from './MessageTouchable';

export const openSharedTraining = ({ id, title }: SharedTrainingView) =>
  NavigationService.navigate('CatalogTraining', { title, trainingId: id });

export const TrainingShareMessage = memo(function TrainingShareMessage({
  message,
  training,
}: {
  message?: string;
  training: SharedTrainingView;
}) {
  const contentWidth = useContentWidth();
  const select = use(SelectMessageContext);
  const html =
    message === '' ? `<p style="margin-bottom: 0">${escapeHtml(i18n.t('training_published'))}</p>` : message;
  return (
    <MessageTouchable onPress={() => openSharedTraining(training)}>
      {html ? <HTMLView html={html} mediaMaxWidth={contentWidth} onLongPressLink={select} /> : null}
      <ThumbnailTitle
        title={training.title}
        subtitle={training.type ?? ''}
        imageSource={{ uri: training.imageUrl }}
        containerStyle={styles.training}
      />
    </MessageTouchable>
  );
});

const styles = StyleSheet.create({
  training: {
    marginTop: metrics.GRIDx1,
    padding: metrics.GRIDx2,
    borderRadius: metrics.BORDER_RADIUS,
    backgroundColor: colors.polarGrey,
  },
});
