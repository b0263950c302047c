import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors } from '#/core/colors';
import type { ScreenProps } from '#/core/navigation/routeConfig';
import { useAppDispatch, useFlag, useGeneratedSelector } from '#/core/store/hooks';
import { PaginationNumber } from '#/kit/questions/PaginationNumber';
import { QuestionPager, type QuestionPagerHandle } from '#/kit/questions/QuestionPager';
import { showMandatoryAlert, ValidationSlide } from '#/kit/questions/ValidationSlide';
import { useScreenDimensions } from '#/kit/theme/orientation';
import { useBottomInset } from '#/kit/theme/useBottomInset';

import { checkMandatoryQuestions, postEvaluation } from '../actions';
import { EvaluationSlide } from '../components/EvaluationSlide';
import { FLAGS, STATE_IN_PROGRESS } from '../constants';
import { nbAnsweredQuestionsGenerator, questionsListGenerator } from '../selectors';

interface EvaluationValidationSlideProps {
  evaluationId: number;
  showQuestion: (position: number) => void;
}

function EvaluationValidationSlide({ evaluationId, showQuestion }: EvaluationValidationSlideProps) {
  const dispatch = useAppDispatch();
  const progress = useGeneratedSelector(nbAnsweredQuestionsGenerator, { evaluationId });
  const isLoading = useFlag(FLAGS.posting);

  const validate = () => {
    Keyboard.dismiss();
    dispatch(postEvaluation(evaluationId));
  };
  const pointOutQuestion = (position: number) => showMandatoryAlert(() => showQuestion(position));
  const send = () => dispatch(checkMandatoryQuestions(evaluationId, validate, pointOutQuestion));
  return <ValidationSlide {...progress} isLoading={isLoading} onPress={send} />;
}

export function EvaluationQuestionsScreen({ route }: ScreenProps<'EvaluationQuestions'>) {
  const { evaluationId, state } = route.params;
  const questions = useGeneratedSelector(questionsListGenerator, { evaluationId });
  const bottomInset = useBottomInset();
  const { screenWidth } = useScreenDimensions(true);
  // The window is narrower in split screen.
  const width = Math.min(screenWidth, useWindowDimensions().width);
  const pager = useRef<QuestionPagerHandle>(null);
  const [index, setIndex] = useState(0);

  const isAnswering = state === STATE_IN_PROGRESS;
  const slides = [...questions.map(({ id }) => String(id)), ...(isAnswering ? ['validation'] : [])];

  const renderSlide = (position: number) => {
    const question = questions[position];
    if (!question) {
      return (
        <EvaluationValidationSlide
          evaluationId={evaluationId}
          showQuestion={target => pager.current?.pointOut(target)}
        />
      );
    }
    return (
      <EvaluationSlide
        {...question}
        evaluationId={evaluationId}
        position={position}
        isAnswering={isAnswering}
        width={width}
      />
    );
  };

  return (
    <View style={[styles.screen, { paddingBottom: bottomInset }]}>
      <View style={[styles.pager, { width }]}>
        <QuestionPager
          ref={pager}
          slideKeys={slides}
          slideWidth={width}
          index={index}
          isAnswering={isAnswering}
          onIndexChange={setIndex}
          renderSlide={renderSlide}
        />
      </View>
      {slides.length > 0 && <PaginationNumber index={index} total={slides.length} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  pager: { flex: 1, alignSelf: 'center' },
});
