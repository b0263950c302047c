import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { metrics } from '#/kit/theme/metrics';

import { AudioPlayer } from './AudioPlayer';
import type { PlaybackReports } from './types';

export function AudioStepBody({ url, validateStep, sendActivity }: PlaybackReports & { url: string }) {
  // A change of connection must not restart playback from the other copy of the file.
  const [src] = useState(url);
  const complete = () => {
    validateStep?.();
    sendActivity?.('complete');
  };
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={metrics.LOGIN_INPUT_WIDTH}>
        <AudioPlayer
          src={src}
          onComplete={complete}
          onPlay={() => sendActivity?.('play')}
          onPause={() => sendActivity?.('pause')}
          onMute={() => sendActivity?.('mute')}
        />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' } });
