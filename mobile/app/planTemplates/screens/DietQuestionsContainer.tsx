import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useCloseOnBack } from '../../components/sheets/useCloseOnBack';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { refreshAllergensDiets } from '../../core/actions/recipeFilterActions';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/useUser';
import { finishPlanTutorial } from '../../plans/planActions';
import { type People, PeopleQuestion } from '../components/PeopleQuestion';
import { PlanAnswersSummary } from '../components/PlanAnswersSummary';
import { QuestionContainer } from '../components/QuestionContainer';
import { QUESTION_COLUMN } from '../components/QuestionFrame';
import {
  type Schedule,
  ScheduleMealPlanQuestionContainer,
} from '../components/ScheduleMealPlanQuestionContainer';
import { DIETS_QUESTION, GOAL_QUESTION, LIST_QUESTIONS, toggleAnswer } from '../planQuestions';
import { type PlanAnswers, savePlanAnswers } from '../savePlanAnswers';

const PEOPLE_QUESTION = LIST_QUESTIONS.length;
const SCHEDULE_QUESTION = PEOPLE_QUESTION + 1;
const QUESTION_COUNT = SCHEDULE_QUESTION + 1;

type QuestionProps = {
  /** The position of the question among all of them, from 0. */
  number: number;
  chosen: PlanAnswers['chosen'];
  people: People;
  onChoose: (chosen: PlanAnswers['chosen']) => void;
  onCount: (counted: Partial<People>) => void;
  onNext: () => void;
  onSchedule: (schedule: Schedule) => void;
};

function Question({
  number,
  chosen,
  people,
  onChoose,
  onCount,
  onNext,
  onSchedule,
}: QuestionProps) {
  if (number === SCHEDULE_QUESTION) {
    return <ScheduleMealPlanQuestionContainer onSchedule={onSchedule} />;
  }
  if (number === PEOPLE_QUESTION) {
    return <PeopleQuestion onChange={onCount} onNext={onNext} people={people} />;
  }
  const question = LIST_QUESTIONS[number];
  const selected = chosen[question.key] ?? [];
  const select = (answer: string) =>
    onChoose({ ...chosen, [question.key]: toggleAnswer(question, selected, answer) });
  return (
    <QuestionContainer
      key={question.key}
      onNext={onNext}
      onSelectAnswer={select}
      question={question}
      selectedAnswers={selected}
    />
  );
}

/** Asks about the household's diet and size before it is offered plans for the first time. */
export default function DietQuestionsContainer({
  navigation,
  route,
}: ScreenProps<'DietQuestionsContainer'>) {
  const dispatch = useDispatch();
  const [current, setCurrent] = useState(0);
  const household = useUser()?.household;
  const [chosen, setChosen] = useState<PlanAnswers['chosen']>({});
  const [counted, setCounted] = useState<Partial<People>>({});
  const people = {
    adults: household?.adultCount || 1,
    children: household?.childCount ?? 0,
    ...counted,
  };
  const [step, setStep] = useState<'answering' | 'saving' | 'saved'>('answering');

  const finish = async (schedule?: Schedule) => {
    setStep('saving');
    try {
      await savePlanAnswers({ chosen, counted, schedule });
      dispatch(refreshAllergensDiets());
    } catch (error) {
      // The user can still choose a plan, and can change the answers in the plan filters.
      logError(error);
    }
    setStep('saved');
  };
  const goOn = () => (current < SCHEDULE_QUESTION ? setCurrent(current + 1) : finish());
  const goBack = () => {
    if (current > 0) setCurrent(current - 1);
    else if (route.params?.cameFromTabs) navigation.goBack();
    else {
      dispatch(startOnboardingStep('CHOOSE_ONBOARDING_PATH', { forceTrigger: true }));
    }
  };

  useCloseOnBack(goBack, step === 'answering' && current > 0);

  if (step !== 'answering') {
    return (
      <PlanAnswersSummary
        diets={chosen[DIETS_QUESTION.key] ?? []}
        goal={chosen[GOAL_QUESTION.key]?.[0]}
        onContinue={step === 'saved' ? () => dispatch(finishPlanTutorial()) : undefined}
        people={people}
      />
    );
  }

  return (
    <View style={styles.screen}>
      <SimpleHeader goBack={goBack} onRightPress={goOn} rightButtonText="SKIP" />
      <Text style={styles.counter}>
        QUESTION {current + 1} OF {QUESTION_COUNT}
      </Text>
      <Question
        chosen={chosen}
        number={current}
        onChoose={setChosen}
        onCount={news => setCounted(before => ({ ...before, ...news }))}
        onNext={goOn}
        onSchedule={finish}
        people={people}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  counter: { ...TEXTS.group, ...QUESTION_COLUMN, paddingBottom: 6, paddingTop: 10 },
});
