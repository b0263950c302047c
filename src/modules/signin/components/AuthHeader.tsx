import { StyleSheet, View } from 'react-native';

import { LinkService } from '#/core/services/LinkService';
import { Button } from '#/kit/buttons/Button';
import { HeadingText } from '#/kit/text/HeadingText';
import { ThemedText } from '#/kit/text/ThemedText';
import { useCustomization } from '#/kit/theme/customization';
import { metrics } from '#/kit/theme/metrics';

export function AuthHeader() {
  const { customTitle, customMessage, loginButtonTitle, loginButtonUrl, loginFontColor } = useCustomization();
  return (
    <View style={styles.column}>
      {customTitle !== '' && (
        <HeadingText
          type="title5"
          role="heading"
          aria-level={1}
          align="center"
          color={loginFontColor}
          numberOfLines={2}
        >
          {customTitle}
        </HeadingText>
      )}
      {customMessage !== '' && (
        <ThemedText
          align="center"
          color={loginFontColor}
          numberOfLines={3}
          useDefaultLineHeight
          style={styles.message}
        >
          {customMessage}
        </ThemedText>
      )}
      {loginButtonTitle !== '' && loginButtonUrl !== '' && (
        <Button
          text={loginButtonTitle}
          onPress={() => LinkService.openUrl(loginButtonUrl)}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { ...metrics.LOGIN_INPUT_WIDTH, alignSelf: 'center', alignItems: 'center' },
  message: { marginTop: metrics.GRIDx2 },
  button: { marginTop: metrics.GRIDx4 },
});
