import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ScrollView } from '#/kit/lists/ScrollView';
import { metrics } from '#/kit/theme/metrics';

import { AudioPlayer } from './AudioPlayer';
import type { PlaybackReports } from './types';

type AudioStepBodyProps = PlaybackReports & { url: string; title: string };

export function AudioStepBody({ url, title, validateStep, sendActivity }: AudioStepBodyProps) {
  // A late response can bring another URL, which would restart playback.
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
          title={title}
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
