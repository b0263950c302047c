import { type Ref, type RefObject, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import { Touchable } from '#/kit/buttons/Touchable';
import { Chip } from '#/kit/filters/Chip';
import { FieldLabel } from '#/kit/forms/FieldLabel';
import { fieldTextProps, fieldTextStyle } from '#/kit/forms/fieldText';
import { FontTextInput } from '#/kit/forms/FontTextInput';
import { useDebouncedCallback } from '#/kit/forms/useDebouncedCallback';
import { useFocus } from '#/kit/forms/useFocus';
import { ScrollView, type ScrollViewHandle } from '#/kit/lists/ScrollView';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import type { ShareUserRow } from '../../selectors/training';
import { useRecipientSearch } from './useRecipientSearch';

interface RecipientsFieldProps {
  trainingId: number;
  recipients: ShareUserRow[];
  onChange: (recipients: ShareUserRow[]) => void;
  /** The form's other inputs. Refocusing after a pick must not interrupt typing in one of them. */
  otherInputs: RefObject<TextInput | null>[];
}

const ENDS_WITH_SEPARATOR = /[ ,;\n]$/;
const REFOCUS_DELAY = 250;
const ONE_LINE = { numberOfLines: 1 };

interface SuggestionsProps {
  ref: Ref<ScrollViewHandle>;
  users: ShareUserRow[];
  onPick: (user: ShareUserRow) => void;
}

function Suggestions({ ref, users, onPick }: SuggestionsProps) {
  if (users.length === 0) return null;
  return (
    <ScrollView ref={ref} nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.suggestions}>
      {users.map((user, index) => (
        <Touchable
          key={user.id}
          hitSlop={0}
          onPress={() => onPick(user)}
          style={[styles.suggestion, index > 0 && styles.separated]}
        >
          <ThemedText numberOfLines={1} useDefaultLineHeight>
            {user.displayName}
          </ThemedText>
        </Touchable>
      ))}
    </ScrollView>
  );
}

export function RecipientsField({ trainingId, recipients, onChange, otherInputs }: RecipientsFieldProps) {
  const input = useRef<TextInput>(null);
  const suggestionList = useRef<ScrollViewHandle>(null);
  const { text, suggestions, changeText } = useRecipientSearch(trainingId, recipients);
  const [highlighted, setHighlighted] = useState<string[]>([]);
  const [isFocused, focusHandlers] = useFocus({});
  const refocus = useDebouncedCallback<void>(() => {
    if (!otherInputs.some(other => other.current?.isFocused())) input.current?.focus();
  }, REFOCUS_DELAY);

  const search = (next: string) => {
    changeText(ENDS_WITH_SEPARATOR.test(next) ? '' : next);
    suggestionList.current?.scrollTo({ y: 0, animated: false });
  };
  const add = (user: ShareUserRow) => {
    onChange([...recipients, user]);
    changeText('');
    refocus.run();
  };
  const remove = (user: ShareUserRow | undefined) => {
    onChange(recipients.filter(recipient => recipient !== user));
    setHighlighted(names => names.filter(name => name !== user?.displayName));
  };

  return (
    <View>
      <FieldLabel label={i18n.t('recipients')} />
      <View style={[styles.field, isFocused && styles.focused]}>
        {recipients.map(user => (
          <Chip
            key={user.id}
            id={user.id}
            name={user.displayName}
            isSelected={highlighted.includes(user.displayName)}
            onValueChange={setHighlighted}
            onPressRemove={() => remove(user)}
            textProps={ONE_LINE}
            containerStyle={styles.chip}
          />
        ))}
        <FontTextInput
          {...fieldTextProps}
          {...focusHandlers}
          ref={input}
          accessibilityLabel={i18n.t('recipients')}
          placeholder={i18n.t('search')}
          asTyped
          value={text}
          onChangeText={search}
          // react-native-web does not know `submitBehavior`.
          blurOnSubmit={false}
          onSubmitEditing={() => changeText('')}
          onKeyPress={({ nativeEvent }) =>
            nativeEvent.key === 'Backspace' && text === '' && remove(recipients.at(-1))
          }
          style={styles.input}
        />
      </View>
      <Suggestions ref={suggestionList} users={suggestions} onPick={add} />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingHorizontal: metrics.GRIDx4,
    borderWidth: 1,
    borderColor: colors.transparent,
    borderRadius: metrics.INPUT_HEIGHT / 2,
    backgroundColor: colors.polarGrey,
  },
  focused: { borderColor: colors.heatherGrey, backgroundColor: colors.white },
  chip: { maxWidth: '100%', marginVertical: metrics.GRIDx1 + 3 },
  input: { ...fieldTextStyle, flexGrow: 1, width: 80, height: metrics.INPUT_HEIGHT - 2, padding: 0 },
  suggestions: {
    maxHeight: 140,
    marginTop: metrics.GRIDx1,
    borderWidth: 1,
    borderColor: colors.catskillWhite,
    borderRadius: metrics.BORDER_RADIUS,
  },
  suggestion: { height: 44, justifyContent: 'center', paddingHorizontal: metrics.GRIDx4 },
  separated: { borderTopWidth: 1, borderTopColor: colors.catskillWhite },
});
