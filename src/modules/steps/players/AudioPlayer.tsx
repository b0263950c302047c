import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { isRTLMode } from '#/core/i18n/locales';
import { IconButton } from '#/kit/buttons/IconButton';
import { Slider } from '#/kit/forms/Slider';
import { ThemedText } from '#/kit/text/ThemedText';
import { commonStyles } from '#/kit/theme/commonStyles';
import { useColors } from '#/kit/theme/customization';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';

import { useSound } from './useSound';

interface AudioPlayerProps {
  src: string;
  /** Names the play button, a toggle that is pressed while the sound plays. */
  title: string;
  onComplete: () => void;
  onPlay: () => void;
  onPause: () => void;
  onMute: () => void;
}

const BUTTON_SIZE = device.isTablet ? 52 : 40;
const VOLUME_ICON_SIZE = device.isTablet ? 40 : 35;

const formatTime = (milliseconds: number) => {
  const seconds = Math.floor(milliseconds / 1000);
  return [Math.floor(seconds / 60), seconds % 60].map(part => String(part).padStart(2, '0')).join(':');
};

function VolumeRow({ onChange, onMute }: { onChange: (volume: number) => void; onMute: () => void }) {
  const [volume, setVolume] = useState(1);
  // A drag can report several values between two renders.
  const isMuted = useRef(false);
  const change = (next: number) => {
    if (next === 0 && !isMuted.current) onMute();
    isMuted.current = next === 0;
    setVolume(next);
    onChange(next);
  };
  const icon = {
    size: VOLUME_ICON_SIZE,
    color: colors.baliHaiGrey,
    style: isRTLMode() && commonStyles.mirrored,
  };

  return (
    <View style={styles.volumeRow}>
      <Icon name={volume === 0 ? 'volume_off' : 'volume_down'} {...icon} />
      <Slider
        value={volume}
        onChange={change}
        // No text says "volume". Screen readers announce the emoji so, in the learner's language.
        accessibilityLabel="🔊"
        valueText={`${Math.round(volume * 100)}%`}
        trackColor={colors.catskillWhite}
        thumbStyle={styles.volumeThumb}
        style={styles.volumeSlider}
      />
      <Icon name="volume_up" {...icon} />
    </View>
  );
}

export function AudioPlayer({ src, title, onComplete, onPlay, onPause, onMute }: AudioPlayerProps) {
  const { primary } = useColors();
  const { sound, status } = useSound(src, onComplete);
  // The thumb stays where it was dragged until the player reports again.
  const [dragged, setDragged] = useState<{ fraction: number; until?: typeof status }>();
  const wasPlaying = useRef<boolean>(undefined);

  const isLoading = !sound || !status;
  const isPlaying = status?.isPlaying ?? false;
  const duration = status?.durationMillis || 0;
  const isHeld = dragged && (!dragged.until || dragged.until === status);
  const position = isHeld ? dragged.fraction * duration : (status?.positionMillis ?? 0);
  const time = duration ? `${formatTime(position)} / ${formatTime(duration)}` : '';

  const toggle = () => {
    if (isPlaying) {
      onPause();
      sound?.pause();
    } else {
      onPlay();
      sound?.play();
    }
  };
  const drag = (fraction: number) => {
    if (wasPlaying.current === undefined) {
      wasPlaying.current = isPlaying;
      sound?.pause();
    }
    setDragged({ fraction });
  };
  const drop = (fraction: number) => {
    sound?.seek(fraction * duration);
    if (wasPlaying.current) sound?.play();
    wasPlaying.current = undefined;
    setDragged({ fraction, until: status });
  };

  const button = { size: BUTTON_SIZE, color: primary, disabled: isLoading };
  return (
    <View style={styles.player}>
      <Slider
        value={duration ? position / duration : 0}
        onChange={drag}
        onChangeEnd={drop}
        disabled={isLoading}
        accessibilityLabel={i18n.t('progression')}
        valueText={time}
      />
      <ThemedText size="s" align="right" color={colors.ravenGrey} style={styles.time}>
        {isLoading || status.isBuffering ? i18n.t('loading') : time}
      </ThemedText>
      <View style={[styles.buttons, isLoading && styles.dimmed]}>
        <IconButton
          {...button}
          name={isPlaying ? 'pause_circle' : 'play_circle'}
          accessibilityLabel={title}
          aria-pressed={isPlaying}
          accessibilityState={{ selected: isPlaying }}
          onPress={toggle}
        />
        <IconButton
          {...button}
          name="stop_circle"
          accessibilityLabel={i18n.t('cancel')}
          onPress={() => sound?.stop()}
        />
      </View>
      <VolumeRow onChange={volume => sound?.setVolume(volume)} onMute={onMute} />
    </View>
  );
}

const styles = StyleSheet.create({
  player: { paddingVertical: metrics.GRIDx3 },
  time: { minHeight: metrics.GRIDx3, marginHorizontal: metrics.GRIDx2, fontVariant: ['tabular-nums'] },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: metrics.GRIDx6,
    marginVertical: metrics.GRIDx4,
  },
  dimmed: { opacity: 0.8 },
  volumeRow: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    width: device.isTablet ? 300 : 200,
  },
  volumeSlider: { flex: 1 },
  volumeThumb: { width: 6, borderRadius: 0, backgroundColor: colors.baliHaiGrey },
});
