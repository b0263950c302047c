import { useRef, useState } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { i18n } from '#/core/i18n/i18n';
import { NavigationService } from '#/core/navigation/NavigationService';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { Button } from '#/kit/buttons/Button';
import { TextArea } from '#/kit/forms/TextArea';
import { trainingHeadingGenerator, useTrainingData } from '#/modules/catalog';
import { FormPage, SharedTrainingCard } from '#/modules/catalog/ui';

export function CatalogShareTrainingOnCommunityScreen({
  route,
}: ScreenProps<'CatalogShareTrainingOnCommunity'>) {
  const { trainingId } = route.params;
  const training = useTrainingData(trainingHeadingGenerator, trainingId);
  const input = useRef<TextInput>(null);
  const [message, setMessage] = useState('');
  if (!training) return null;

  return (
    <FormPage inputs={[input]}>
      <SharedTrainingCard {...training} />
      <TextArea
        ref={input}
        label={`${i18n.t('message')} (${i18n.t('optional')})`}
        placeholder={i18n.t('type_something')}
        value={message}
        onChangeText={setMessage}
      />
      <Button
        text={i18n.t('next')}
        onPress={() =>
          NavigationService.navigate('CatalogShareTrainingOnCommunitySelectBoard', { trainingId, message })
        }
        style={styles.next}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({ next: { alignSelf: 'flex-end' } });
