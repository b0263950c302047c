import { DomUtils } from 'htmlparser2';
import { memo, useMemo } from 'react';
import { type TextStyle, View } from 'react-native';

import { colors } from '#/core/colors';
import { isRTLMode } from '#/core/i18n/locales';
import { useSilentModeAudio } from '#/kit/media/useSilentModeAudio';
import { useColors } from '#/kit/theme/customization';
import { useFontStyles } from '#/kit/theme/fonts';
import { fontsScales } from '#/kit/theme/fontsScales';
import { metrics } from '#/kit/theme/metrics';
import { useScreenOrientation } from '#/kit/theme/orientation';
import type { ScreenOrientation } from '#/kit/theme/OrientationService';

import { renderRichText } from './renderRichText';
import { classesStyles, getTagsStyles } from './richTextStyles';
import { parseRichText } from './richTextTree';

export interface HTMLViewProps {
  html: string;
  /** The widest an image, video, frame or table may be. */
  mediaMaxWidth?: number;
  baseFontStyle?: TextStyle;
  linkStyle?: TextStyle;
  /** CSS properties to ignore. */
  ignoredStyles?: string[];
  /** Inside a question's card, frames and videos are narrower. */
  isStepScreen?: boolean;
  useBaseFontTextBold?: boolean;
  useBaseFontTextLarge?: boolean;
  screenOrientation?: ScreenOrientation;
  /** Called for a long press on a link, which the view around the text does not receive. */
  onLongPressLink?: () => void;
}

const IGNORED_STYLES = [
  'font-family',
  'text-decoration-style',
  'text-decoration-color',
  'display',
  'justify-content',
  'overflow',
  'box-sizing',
];

/** Renders HTML from the backend's rich-text editor as native text and views. */
function BaseHTMLView({
  html,
  mediaMaxWidth,
  baseFontStyle,
  linkStyle,
  ignoredStyles = [],
  isStepScreen = false,
  useBaseFontTextBold = false,
  useBaseFontTextLarge = false,
  screenOrientation,
  onLongPressLink,
}: HTMLViewProps) {
  const currentOrientation = useScreenOrientation();
  const orientation = screenOrientation ?? currentOrientation;
  const { primary } = useColors();
  const fonts = useFontStyles();
  const nodes = useMemo(() => parseRichText(html), [html]);
  const tagsStyles = useMemo(() => getTagsStyles(fonts, primary), [fonts, primary]);
  const hasVideo = useMemo(() => DomUtils.existsOne(({ name }) => name === 'video', nodes), [nodes]);
  useSilentModeAudio(hasVideo);

  const baseStyle: TextStyle = {
    fontSize: fontsScales.default.fontSize,
    color: colors.text,
    ...fonts.regular,
    ...baseFontStyle,
    ...(useBaseFontTextLarge && fontsScales.l),
    ...(useBaseFontTextBold && fonts.bold),
  };
  const context = {
    staticContentMaxWidth: mediaMaxWidth ?? metrics.getMediaMaxWidth(orientation) - 2 * metrics.PAGE_PADDING,
    baseStyle,
    tagsStyles: { ...tagsStyles, a: { ...tagsStyles.a, ...linkStyle } },
    classesStyles,
    ignoredStyles: new Set([...IGNORED_STYLES, ...ignoredStyles]),
    fonts,
    isStepScreen,
    onLongPressLink,
  };
  return <View>{renderRichText(nodes, context, isRTLMode())}</View>;
}

export const HTMLView = memo(BaseHTMLView);
