import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { getSetting } from '#/core/config/buildSettings';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';
import { updates } from '#/platform/updates';

/** An update's id is a UUID, whose first group is enough to find it. */
const REVISION_LENGTH = 8;

/** The build's version. While an OTA update runs, a tap adds its revision. */
export function VersionLine() {
  const [revision, setRevision] = useState<string>();
  const [showsRevision, setShowsRevision] = useState(false);

  useEffect(() => {
    updates
      .installedUpdate()
      .then(update => setRevision(update?.id.slice(0, REVISION_LENGTH)))
      .catch((error: unknown) => console.warn('Failed to read the running update', error));
  }, []);

  const version = getSetting('displayVersion') + (showsRevision ? ` rev.${revision}` : '');
  const line = (
    <ThemedText size="s" align="center" color={colors.slateGrey} style={styles.line}>
      {i18n.t('version', { version })}
    </ThemedText>
  );
  return revision ? <Touchable onPress={() => setShowsRevision(!showsRevision)}>{line}</Touchable> : line;
}

const styles = StyleSheet.create({ line: { paddingVertical: metrics.GRIDx3 } });
