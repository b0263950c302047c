import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Analytics } from '#/core/services/Analytics';
import { LinkService } from '#/core/services/LinkService';
import { useColors } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';
import type { Id } from '#/modules/learning';
import { links } from '#/platform/links';

import type { ClassroomSessionView } from '../formatters';
import { SessionInfoRow } from './SessionInfoRow';

interface SessionFactsProps {
  item: ClassroomSessionView;
  openDescription: (html: string) => void;
}

const openLocation = (sessionId: Id, location: string) => {
  LinkService.openUrl(LinkService.isWebUrl(location) ? location : links.mapSearchUrl(location));
  Analytics.logEvent('SeeLocationOnMap', { sessionId, location });
};

export function SessionFacts({ item, openDescription }: SessionFactsProps) {
  const { primary } = useColors();
  const { sessionAddress, meetingUrl, sessionLanguage, sessionDescription } = item;
  return (
    <View>
      {item.sessionLocation1 ? (
        <SessionInfoRow
          iconName="place"
          content={item.sessionLocation1}
          subtitle={item.sessionLocation2}
          contentColor={colors.deepSkyBlue}
          onPress={sessionAddress ? () => openLocation(item.sessionId, sessionAddress) : undefined}
        />
      ) : null}
      {meetingUrl ? (
        <SessionInfoRow
          iconName="video-solid"
          content={meetingUrl}
          contentColor={colors.deepSkyBlue}
          onPress={() => LinkService.openUrl(meetingUrl)}
        />
      ) : null}
      <SessionInfoRow iconName="user" content={item.moderators} />
      <SessionInfoRow
        iconName="users-solid"
        content={`${item.nbSessionsubscription}/${item.sessionSeats ?? '-'}`}
      />
      <View style={styles.line}>
        <SessionInfoRow iconName="time" content={item.sessionDuration} containerStyle={styles.half} />
        {sessionLanguage ? (
          <SessionInfoRow
            iconName="globe"
            content={i18n.t(`languages.${sessionLanguage}`, { defaultValue: sessionLanguage })}
            containerStyle={styles.half}
          />
        ) : null}
      </View>
      {sessionDescription ? (
        <SessionInfoRow
          iconName="description"
          content={i18n.t('description')}
          onPress={() => openDescription(sessionDescription)}
        />
      ) : null}
      {item.moduleDocuments.map(({ documentName, url }, index) => (
        <SessionInfoRow
          key={index}
          iconName="download-2"
          content={documentName}
          iconColor={primary}
          contentColor={primary}
          onPress={() => LinkService.openUrl(url)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: metrics.GRIDx2 },
  // A long language name moves to a line of its own.
  half: { minWidth: '45%', maxWidth: '100%' },
});
