import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { colors } from '#/core/colors';
import { CoursePage } from '#/kit/web/CoursePage';
import type { WebViewProps } from '#/platform/webView/types';

import { StepError } from '../components/StepError';

/** A web view set up for learning content. A load error replaces it with the error view. */
export function StepWebView(props: WebViewProps) {
  const [hasFailed, setHasFailed] = useState(false);
  if (hasFailed) return <StepError />;
  return <CoursePage onError={() => setHasFailed(true)} containerStyle={styles.container} {...props} />;
}

const styles = StyleSheet.create({ container: { overflow: 'hidden', backgroundColor: colors.white } });
