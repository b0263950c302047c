import { StyleSheet, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { useFocusTarget } from '#/kit/accessibility/useFocusTarget';
import { Button } from '#/kit/buttons/Button';
import { ErrorScope } from '#/kit/forms/ErrorScope';
import { InputWithIcon } from '#/kit/forms/InputWithIcon';
import { KeyboardAwareContainer } from '#/kit/forms/KeyboardAwareContainer';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { ResultMessage } from './ResultMessage';

interface ForgottenCredentialsFormProps {
  introText: string;
  message: string;
  onUsernameChange: (username: string) => void;
  onPress: () => void;
  isErrorMessage: boolean;
  isLoading: boolean;
  isDisabled: boolean;
}

export function ForgottenCredentialsForm({
  introText,
  message,
  onUsernameChange,
  onPress,
  isErrorMessage,
  isLoading,
  isDisabled,
}: ForgottenCredentialsFormProps) {
  const ref = useFocusTarget(message);
  return (
    <View ref={ref} style={styles.page}>
      <KeyboardAwareContainer scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}>
        <View style={styles.column}>
          <ThemedText align="center" useDefaultLineHeight>
            {introText}
          </ThemedText>
          <ErrorScope error={isErrorMessage ? message : undefined}>
            <InputWithIcon
              iconName="user"
              placeholder={i18n.t('username')}
              accessibilityLabel={i18n.t('username')}
              asTyped
              autoComplete="username"
              returnKeyType="send"
              onChangeText={onUsernameChange}
              onSubmitEditing={isDisabled || isLoading ? undefined : onPress}
            />
            {message !== '' && <ResultMessage message={message} isError={isErrorMessage} />}
          </ErrorScope>
          <Button text={i18n.t('send')} disabled={isDisabled} isLoading={isLoading} onPress={onPress} />
        </View>
      </KeyboardAwareContainer>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  column: {
    ...metrics.LOGIN_INPUT_WIDTH,
    alignSelf: 'center',
    gap: metrics.GRIDx5,
    paddingVertical: metrics.GRIDx8,
  },
});
