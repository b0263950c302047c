import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';

import { colors } from '#/core/colors';
import { i18n } from '#/core/i18n/i18n';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag } from '#/core/store/hooks';
import { Button } from '#/kit/buttons/Button';
import { CheckboxWithLabel } from '#/kit/forms/CheckboxWithLabel';
import { FormInput } from '#/kit/forms/FormInput';
import { TextArea } from '#/kit/forms/TextArea';
import { ThemedText } from '#/kit/text/ThemedText';
import { metrics } from '#/kit/theme/metrics';

import { postTrainingReview } from '../actions';
import { FormPage } from '../components/FormPage';
import { getTrainingFlagKey } from '../constants';
import { StarPicker } from '../reviews/components/StarRating';

const MAX_LENGTH = 256;

export function AddReviewScreen({ route }: ScreenProps<'AddReview'>) {
  const { trainingId } = route.params;
  const dispatch = useAppDispatch();
  const isPosting = useFlag(getTrainingFlagKey('CATALOG_TRAINING_POST_REVIEW_LOADING', trainingId));
  const titleInput = useRef<TextInput>(null);
  const contentInput = useRef<TextInput>(null);
  const [rating, setRating] = useState(route.params.rating ?? 0);
  const [title, setTitle] = useState('');
  const [content, setContent] = useState('');
  const [isShared, setIsShared] = useState(false);

  return (
    <FormPage inputs={[titleInput, contentInput]}>
      <StarPicker rating={rating} onPick={setRating} />
      <FormInput
        ref={titleInput}
        placeholder={i18n.t('title')}
        accessibilityLabel={i18n.t('title')}
        value={title}
        onChangeText={setTitle}
      />
      <View style={styles.content}>
        <TextArea
          ref={contentInput}
          placeholder={i18n.t('your_review')}
          accessibilityLabel={i18n.t('your_review')}
          maxLength={MAX_LENGTH}
          value={content}
          onChangeText={setContent}
        />
        <ThemedText
          size="s"
          align="right"
          color={colors.ravenGrey}
        >{`${content.length}/${MAX_LENGTH}`}</ThemedText>
      </View>
      <CheckboxWithLabel
        size={20}
        label={i18n.t('review_agreement')}
        selected={isShared}
        onPress={() => setIsShared(!isShared)}
      />
      <Button
        text={i18n.t('send')}
        disabled={!title.trim() || !content.trim()}
        isLoading={isPosting}
        onPress={() => dispatch(postTrainingReview(trainingId, title, content, rating, isShared))}
      />
    </FormPage>
  );
}

const styles = StyleSheet.create({ content: { gap: metrics.GRIDx1 } });
