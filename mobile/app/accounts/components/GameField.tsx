import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Ellipse } from 'react-native-svg';
import { fetchOwnPictures } from '../../platform/storage/ownPictures';
import { FORK_WIDTH, FORKS_AT_ONCE, type Game, heightOf, leftOf, RUNNER } from '../runningGame';

const FORK_TOP_HEIGHT = 25;
const CLOUDS = { width: 231, height: 80, startBeyond: 300, crossingMs: 20_000 };

const PICTURES = {
  forkTop: require('../../../assets/icons/fork-top.png'),
  forkBottom: require('../../../assets/icons/fork-bottom.png'),
  running: require('../../../assets/icons/logo-running.gif'),
  standing: require('../../../assets/icons/logo-standing.png'),
};
// The game is played without a connection, so its pictures are loaded as soon as possible.
fetchOwnPictures(Object.values(PICTURES));

type Moving = { game: SharedValue<Game>; fieldWidth: number };

function Clouds({ game, fieldWidth }: Moving) {
  const drift = useAnimatedStyle(() => {
    const crossed = (game.value.time % CLOUDS.crossingMs) / CLOUDS.crossingMs;
    return { transform: [{ translateX: -crossed * (fieldWidth + CLOUDS.startBeyond) }] };
  });
  return (
    <Animated.View style={[styles.clouds, drift]}>
      <Svg fill="#D8D8D8" height={CLOUDS.height} width={CLOUDS.width}>
        <Ellipse cx={30} cy={34} rx={30} ry={14} />
        <Ellipse cx={58} cy={22} rx={30} ry={20} />
        <Ellipse cx={86} cy={34} rx={32} ry={15} />
        <Ellipse cx={152} cy={62} rx={26} ry={12} />
        <Ellipse cx={178} cy={52} rx={28} ry={18} />
        <Ellipse cx={204} cy={63} rx={27} ry={13} />
      </Svg>
    </Animated.View>
  );
}

/** Renders one of the few forks. A new fork reuses the element of one that has left the field. */
function Fork({ game, fieldWidth, place }: Moving & { place: number }) {
  const position = useAnimatedStyle(() => {
    const fork = game.value.forks.find(({ number }) => number % FORKS_AT_ONCE === place);
    const left = fork ? leftOf(fork, game.value, fieldWidth) : fieldWidth;
    return { height: fork?.height ?? FORK_TOP_HEIGHT, transform: [{ translateX: left }] };
  });
  return (
    <Animated.View style={[styles.fork, position]}>
      <Image contentFit="fill" source={PICTURES.forkTop} style={styles.forkTop} />
      <Image contentFit="fill" source={PICTURES.forkBottom} style={styles.forkBottom} />
    </Animated.View>
  );
}

function Runner({ game, isRunning }: { game: SharedValue<Game>; isRunning: boolean }) {
  const leap = useAnimatedStyle(() => ({ transform: [{ translateY: -heightOf(game.value) }] }));
  // Renders both pictures from the start, so that the runner doesn't flicker at the first step.
  return (
    <Animated.View style={[styles.runner, leap]}>
      <Image
        contentFit="fill"
        source={PICTURES.running}
        style={[StyleSheet.absoluteFill, !isRunning && styles.hidden]}
      />
      <Image
        contentFit="fill"
        source={PICTURES.standing}
        style={[StyleSheet.absoluteFill, isRunning && styles.hidden]}
      />
    </Animated.View>
  );
}

/** Renders the game's state. All rules are in `runningGame`. */
export const GameField = ({ game, fieldWidth, isRunning }: Moving & { isRunning: boolean }) => (
  <View pointerEvents="none" style={StyleSheet.absoluteFill}>
    <Clouds fieldWidth={fieldWidth} game={game} />
    <View style={styles.ground} />
    <Runner game={game} isRunning={isRunning} />
    {Array.from({ length: FORKS_AT_ONCE }, (_, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a place is identified by its index
      <Fork fieldWidth={fieldWidth} game={game} key={place} place={place} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  clouds: { position: 'absolute', right: -CLOUDS.startBeyond, top: 50 },
  ground: {
    backgroundColor: '#DEDEDE',
    borderTopColor: '#AAA',
    borderTopWidth: 1,
    bottom: 0,
    height: '50%',
    position: 'absolute',
    width: '100%',
  },
  runner: {
    bottom: '50%',
    height: RUNNER.height,
    left: RUNNER.left,
    position: 'absolute',
    width: RUNNER.width,
  },
  hidden: { opacity: 0 },
  fork: { alignItems: 'center', bottom: '50%', left: 0, position: 'absolute', width: FORK_WIDTH },
  forkTop: { height: FORK_TOP_HEIGHT, width: FORK_WIDTH },
  forkBottom: { flex: 1, width: 8.8 },
});
