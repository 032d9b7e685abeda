import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import {
  ThemeButton,
  ThemeButtonOutline,
  ThemeButtonText,
} from '../../components/buttons/ThemeButton';
import { ThemeTextInput } from '../../components/fields/ThemeTextInput';
import { useKeyboardHeight } from '../../components/hooks/useKeyboardHeight';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { SheetTitle } from '../../components/sheets/SheetTitle';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { useSheet } from '../../core/sheets';
import { keyboard } from '../../platform/keysAndFocus/keyboard';
import { rateApplication } from '../../platform/otherApps/rateApplication';
import { sendRatingOfChecklist } from '../sendRating';

export type RatingAnswer = { positive?: boolean; reason?: string; dismiss?: boolean };

const LONGEST_REASON = 10_000;

const stay = () => {};

type Props = {
  /**
   * Starts with the text field, because the checklist has already asked whether the user likes the
   * application.
   */
  skipToNegativeReview?: boolean;
};

/**
 * Asks "Are you enjoying Larderix?". After "yes", the user can rate it in the application store;
 * after "no", they can tell us why.
 */
export function RateLarderixModal({ skipToNegativeReview = false }: Props) {
  const dispatch = useDispatch();
  const { closeSheet } = useSheet();
  const keyboardHeight = useKeyboardHeight(keyboard.coversWindow);
  const [pressedNo, setPressedNo] = useState(skipToNegativeReview);
  const [reason, setReason] = useState('');

  const answer = (rating: RatingAnswer) => {
    dispatch(completeOnboardingStep('RATE_APP', rating));
    closeSheet();
  };
  const like = () => {
    rateApplication();
    completeOnce('LEAVE_A_REVIEW').catch(logError);
    answer({ positive: true });
  };
  const answerWithReason = () => {
    const rating = { positive: false, reason };
    // Opened this way, no flow is waiting to send the answer.
    if (skipToNegativeReview && reason.trim()) sendRatingOfChecklist(rating);
    answer(rating);
  };

  if (pressedNo) {
    return (
      <BottomPanel onPressOutside={stay} style={{ marginBottom: keyboardHeight }}>
        <SheetTitle>Thanks for sharing</SheetTitle>
        <View style={styles.body}>
          <ThemeTextInput
            accessibilityLabel="How can we make it better?"
            autoFocus
            containerStyle={styles.field}
            hideLimit
            limit={LONGEST_REASON}
            multiline
            onChangeText={setReason}
            placeholder="How can we make it better?"
            style={styles.reason}
            value={reason}
          />
          <ThemeButton isReady={!!reason.trim()} onPress={answerWithReason} text="Send" wide />
          <ThemeButtonText onPress={answerWithReason} style={styles.other} text="Not now" />
        </View>
      </BottomPanel>
    );
  }
  return (
    <BottomPanel onPressOutside={stay}>
      <SheetTitle>Are you enjoying Larderix?</SheetTitle>
      <View style={styles.body}>
        <Explanation>
          Let us know what you think so we can create a better experience for you
        </Explanation>
        <View style={styles.answers}>
          <ThemeButtonOutline onPress={() => setPressedNo(true)} text="Not really" />
          <ThemeButton onPress={like} text="Yeah!" />
        </View>
        <ThemeButtonText
          onPress={() => answer({ dismiss: true })}
          style={styles.other}
          text="Dismiss"
        />
      </View>
    </BottomPanel>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 12, padding: 20 },
  answers: { flexDirection: 'row', gap: 16, minHeight: 50, marginTop: 8, width: '100%' },
  other: { paddingVertical: 12 },
  field: { width: '100%' },
  reason: { height: 120, textAlignVertical: 'top' },
});
