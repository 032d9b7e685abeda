import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type FrameInfo, useFrameCallback, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { completeOnce } from '../../core/onboarding/onboardingProgress';
import { TEXTS } from '../../core/theme/texts';
import { onSpaceKey } from '../../platform/keysAndFocus/spaceKey';
import { GameField } from '../components/GameField';
import { advance, jump, newGame, scoreOf } from '../runningGame';

/**
 * After a longer gap between two frames, for example in a hidden tab, the game continues where it
 * was.
 */
const LONGEST_FRAME_MS = 100;
/** Ignores taps right after the end, so that a late jump doesn't start the next game. */
const REST_MS = 300;

/** Runs the game. `press` starts it, and makes the runner jump. */
function useGame(fieldWidth: number) {
  const [isPlaying, setPlaying] = useState(false);
  const [message, setMessage] = useState('Tap to start\nthen tap to jump');
  const [score, setScore] = useState(0);
  const game = useSharedValue(newGame());
  const endedAt = useRef(0);

  const endGame = useCallback((finalScore: number) => {
    endedAt.current = Date.now();
    setPlaying(false);
    setMessage(`GAME OVER.\n\nScore: ${finalScore}\n\nTap to restart`);
    track('SCORED_OFFLINE_PLAY', { score: finalScore });
    completeOnce('SET_A_HIGHSCORE').catch(logError);
  }, []);

  // A new callback would skip a frame, so this one must stay the same while the score changes.
  const onFrame = useCallback(
    ({ timeSincePreviousFrame }: FrameInfo) => {
      'worklet';
      const before = game.value;
      if (before.isOver) return;
      const elapsed = Math.min(timeSincePreviousFrame ?? 0, LONGEST_FRAME_MS);
      const now = advance(before, elapsed, fieldWidth);
      game.value = now;
      if (now.isOver) scheduleOnRN(endGame, scoreOf(now));
      else if (scoreOf(now) !== scoreOf(before)) scheduleOnRN(setScore, scoreOf(now));
    },
    [game, fieldWidth, endGame],
  );
  const frames = useFrameCallback(onFrame, false);
  useEffect(() => frames.setActive(isPlaying), [frames, isPlaying]);

  const start = () => {
    game.value = newGame();
    setPlaying(true);
    setMessage('');
    setScore(0);
  };

  const press = () => {
    if (isPlaying) {
      game.modify(running => {
        'worklet';
        return jump(running);
      });
    } else if (Date.now() - endedAt.current > REST_MS) start();
  };

  const onSpace = useEffectEvent(press);
  useEffect(() => onSpaceKey(onSpace), []);

  return { game, isPlaying, message, score, press };
}

/** A small game to play while the back end can't be reached. */
export default function OfflinePlayContainer() {
  const [fieldWidth, setFieldWidth] = useState(0);
  const { game, isPlaying, message, score, press } = useGame(fieldWidth);
  useEffect(() => track('OPENED_OFFLINE_PLAY'), []);

  return (
    <View style={styles.screen}>
      <SimpleHeader />
      <View
        accessibilityLabel={isPlaying ? 'Jump' : 'Start'}
        accessibilityRole="button"
        accessible
        onAccessibilityTap={press}
        onLayout={({ nativeEvent }) => setFieldWidth(nativeEvent.layout.width)}
        // Reacts when the touch starts, not when it ends, so that the runner jumps without a delay.
        onResponderGrant={press}
        onStartShouldSetResponder={() => true}
        style={styles.field}
        testID="field"
      >
        <GameField fieldWidth={fieldWidth} game={game} isRunning={isPlaying} />
        {isPlaying && <Text style={[styles.text, styles.score]}>Score: {score}</Text>}
        {!!message && <Text style={[styles.text, styles.message]}>{message}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  field: { flex: 1, outlineStyle: 'solid', outlineWidth: 0, overflow: 'hidden' },
  text: { ...TEXTS.title, userSelect: 'none' },
  score: { position: 'absolute', right: 20, top: 50 },
  message: { position: 'absolute', textAlign: 'center', top: '20%', width: '100%' },
});
