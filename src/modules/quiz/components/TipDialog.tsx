import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { EventBus } from '#/core/services/EventBus';
import { PopupDialog } from '#/kit/dialogs/PopupDialog';
import { HTMLView } from '#/kit/html/HTMLView';
import { questionStyles } from '#/kit/questions/questionStyles';
import { metrics } from '#/kit/theme/metrics';

/** Shows the tips that questions announce on the event bus. */
export function TipDialog() {
  const [tip, setTip] = useState('');
  const [isShown, setIsShown] = useState(false);
  const { width: windowWidth } = useWindowDimensions();

  useEffect(() => {
    const subscription = EventBus.subscribe(EventBus.EVENTS.SHOW_POPUP_DIALOG, html => {
      // An iPhone's keyboard would cover the tip.
      Keyboard.dismiss();
      setTip(html);
      setIsShown(true);
    });
    return () => EventBus.remove(subscription);
  }, []);

  const hide = () => setIsShown(false);
  const width = Math.min(windowWidth - 2 * metrics.PAGE_PADDING, 8 * metrics.GRIDx10);
  return (
    <PopupDialog
      title={i18n.t('informations')}
      show={isShown}
      onDismiss={hide}
      onDismissed={hide}
      useDynamicHeight
      dialogStyle={[styles.dialog, { width }]}
    >
      <HTMLView
        html={tip}
        baseFontStyle={questionStyles.paragraph}
        mediaMaxWidth={width - 2 * metrics.PAGE_PADDING}
      />
    </PopupDialog>
  );
}

const styles = StyleSheet.create({ dialog: { alignSelf: 'center' } });
