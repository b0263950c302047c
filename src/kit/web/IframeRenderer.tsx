import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import { useFocusChange } from '#/core/navigation/useFocusChange';
import { EventBus } from '#/core/services/EventBus';
import { Touchable } from '#/kit/buttons/Touchable';
import { nativeTouches } from '#/kit/media/nativeTouches';
import { Icon } from '#/kit/theme/Icon';
import { metrics } from '#/kit/theme/metrics';
import { device } from '#/platform/device';
import type { WebViewHandle } from '#/platform/webView/types';

import { FramePage } from './FramePage';

type StyleTable = Record<string, TextStyle | undefined>;

interface IframeRendererProps {
  htmlAttribs: Record<string, string | undefined>;
  /** Props passed down from the enclosing rich text. */
  passProps: { staticContentMaxWidth: number; tagsStyles: StyleTable; classesStyles: StyleTable };
  /** Inside a question's card. */
  isStepScreen?: boolean;
  style?: StyleProp<ViewStyle>;
}

const DEFAULT_HEIGHT = device.isTablet ? 350 : 200;

/** Allows only web URLs, never local files. */
const WEB_ADDRESS = /^\s*(?:https?:)?\/\//i;

function getSize(
  side: 'width' | 'height',
  { htmlAttribs, passProps }: IframeRendererProps,
): number | undefined {
  const attribute = htmlAttribs[side];
  const classes = htmlAttribs.class?.split(/\s+/) ?? [];
  const sizes = [
    attribute && !Number.isNaN(Number(attribute)) ? Number(attribute) : undefined,
    ...classes.map(name => passProps.classesStyles[name]?.[side]),
    passProps.tagsStyles.iframe?.[side],
  ];
  return sizes.find(size => typeof size === 'number');
}

export function IframeRenderer(props: IframeRendererProps) {
  const { htmlAttribs, passProps, isStepScreen = false, style } = props;
  const frame = useRef<WebViewHandle>(null);
  const [isShown, setIsShown] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(() => {
    // Sent when a swipe starts. Remounting the view under the finger would cancel the swipe.
    const subscription = EventBus.subscribe(EventBus.EVENTS.RELOAD_IFRAME, () => frame.current?.reload());
    return () => EventBus.remove(subscription);
  }, []);

  useFocusChange(isFocused => isFocused && setIsShown(true));

  const url = htmlAttribs.src;
  if (!url || !WEB_ADDRESS.test(url)) return null;

  const width =
    (getSize('width', props) ?? passProps.staticContentMaxWidth) - (isStepScreen ? metrics.GRIDx8 : 0);
  const height = getSize('height', props) ?? DEFAULT_HEIGHT;

  const showFullScreen = () => {
    setIsShown(false);
    NavigationService.navigate('FullScreenVideo', { url });
  };

  return (
    <View style={[styles.container, style]}>
      <View {...nativeTouches} style={{ width, height }}>
        {isShown && (
          <FramePage
            ref={frame}
            url={url}
            accessibilityLabel={htmlAttribs.title}
            bounces={false}
            allowsInlineMediaPlayback
            mediaPlaybackRequiresUserAction={false}
            onError={() => setHasFailed(true)}
          />
        )}
      </View>
      {/* On iOS, embedded frames handle full screen themselves. */}
      {device.system !== 'ios' && !hasFailed && (
        <Touchable
          accessibilityLabel={i18n.t('see_more')}
          style={styles.fullScreenButton}
          onPress={showFullScreen}
        >
          <Icon name="fullscreen" size={14} color={colors.white} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignSelf: 'center', backgroundColor: '#000', overflow: 'hidden' },
  fullScreenButton: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    width: metrics.GRIDx6,
    height: metrics.GRIDx6,
    backgroundColor: '#000',
  },
});
