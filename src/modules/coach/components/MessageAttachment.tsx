import { StyleSheet, View } from 'react-native';
import { SvgUri } from 'react-native-svg';

import { DateUtils } from '#/core/dates/DateUtils';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useAppDispatch } from '#/core/store/hooks';
import { illustrations } from '#/images/images';
import { ListCard } from '#/kit/cards/ListCard';
import { TextPart, ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { metrics } from '#/kit/theme/metrics';
import { downloadLegalDocument } from '#/modules/legalDocuments';

import { attachmentTypes, type BotAttachment, type BotStatistics } from '../types';

const ICON_SIZE = 28;

// Offline the figures still read well without their icons.
const ignoreMissingIcon = () => {};

function BotStatisticsCard({ statistics }: { statistics?: BotStatistics }) {
  if (!statistics) return null;
  return (
    <View style={[commonStyles.card, styles.card, styles.statistics]}>
      <ThemedText size="m" weight="medium" useDefaultLineHeight>
        {statistics.text}
      </ThemedText>
      {statistics.data.map(({ icon, value, title }) => (
        <View key={title} style={styles.figure}>
          <View aria-hidden style={styles.icon}>
            <SvgUri uri={icon ?? null} width={ICON_SIZE} height={ICON_SIZE} onError={ignoreMissingIcon} />
          </View>
          <ThemedText useDefaultLineHeight style={styles.figureText}>
            <TextPart weight="bold">{value}</TextPart>
            {` ${title}`}
          </ThemedText>
        </View>
      ))}
    </View>
  );
}

function BotLegalDocumentCard({
  id,
  title,
  createdDate,
}: {
  id: number;
  title: string;
  createdDate?: string;
}) {
  const dispatch = useAppDispatch();
  return (
    <ListCard
      title={title}
      subtitle={DateUtils.formatDate(createdDate)}
      imageSource={illustrations.pdf}
      removePlaceholderImage
      onPress={() => dispatch(downloadLegalDocument(id))}
      numberOfLinesTitle={3}
      containerStyle={styles.card}
    />
  );
}

function AttachmentCards({ attachment }: { attachment: BotAttachment }) {
  switch (attachment.attachmentType) {
    case attachmentTypes.TRAINING: {
      const { id, title, imageUrl, progress } = attachment;
      return (
        <ListCard
          title={title}
          subtitle=""
          imageUri={imageUrl}
          data={[{ type: 'PROGRESS', data: [{ progress: progress ?? 0 }] }]}
          onPress={() => NavigationService.navigate('Training', { title, trainingId: Number(id) })}
          numberOfLinesTitle={3}
          containerStyle={styles.card}
        />
      );
    }
    case attachmentTypes.LEGAL_DOCUMENT:
      return <BotLegalDocumentCard {...attachment} />;
    case attachmentTypes.USER_STATISTICS:
      return (
        <>
          <BotStatisticsCard statistics={attachment.anyLastWeekStatistics} />
          <BotStatisticsCard statistics={attachment.anyUpcomingStatistics} />
        </>
      );
  }
}

export function MessageAttachment({ attachment }: { attachment: BotAttachment }) {
  return (
    <View style={styles.cards}>
      <AttachmentCards attachment={attachment} />
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 10, padding: 10 },
  card: { width: 260, maxWidth: '100%', padding: 15 },
  statistics: { gap: metrics.GRIDx2 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  icon: { width: ICON_SIZE, height: ICON_SIZE },
  figureText: { flex: 1, ...commonStyles.interfaceDirection },
});
