// The rules of the small offline game. Lengths are in points, and times in milliseconds of play.
// All positions are computed from the time, so the game has the same speed on every screen.

export const RUNNER = { left: 50, width: 25, height: 30 };
export const FORK_WIDTH = 20;
/** The largest number of forks on the field at the same time. */
export const FORKS_AT_ONCE = 3;

const JUMP_HEIGHT = 100;
const RISE_MS = 200;
const FALL_MS = 300;
const FORK_RUN_MS = 1900;
/** The game doesn't end when the runner touches only this much of a fork's top. */
const TOUCHABLE_HEIGHT = 20;
const POINTS = 10;
const POINTS_EVERY_MS = 500;
/** Collisions are checked at least this often, even at a low frame rate. */
const LONGEST_STEP_MS = 5;

type Fork = { number: number; height: number; startedAt: number };

export type Game = {
  time: number;
  jumpedAt: number | null;
  forks: Fork[];
  nextForkAt: number;
  isOver: boolean;
};

const randomWhole = (from: number, to: number) => {
  'worklet';
  return from + Math.floor(Math.random() * (to - from + 1));
};

const untilNextFork = () => {
  'worklet';
  return randomWhole(700, 2000);
};

export const newGame = (): Game => {
  'worklet';
  return { time: 0, jumpedAt: null, forks: [], nextForkAt: untilNextFork(), isOver: false };
};

export const scoreOf = ({ time }: Game) => {
  'worklet';
  return POINTS * Math.floor(time / POINTS_EVERY_MS);
};

/** The runner's height above the ground. */
export const heightOf = ({ time, jumpedAt }: Game) => {
  'worklet';
  if (jumpedAt === null) return 0;
  const jumping = time - jumpedAt;
  if (jumping < RISE_MS) return (JUMP_HEIGHT * jumping) / RISE_MS;
  return JUMP_HEIGHT * (1 - Math.min(1, (jumping - RISE_MS) / FALL_MS) ** 3);
};

/**
 * The position of the fork's left edge. It moves from the right end of the field to the left one.
 */
export const leftOf = ({ startedAt }: Fork, { time }: Game, fieldWidth: number) => {
  'worklet';
  return fieldWidth - ((fieldWidth + FORK_WIDTH) * (time - startedAt)) / FORK_RUN_MS;
};

/** While the runner is in the air, a second jump is ignored. */
export const jump = (game: Game): Game => {
  'worklet';
  return game.jumpedAt === null ? { ...game, jumpedAt: game.time } : game;
};

export const isTouched = (forkLeft: number, forkHeight: number, runnerHeight: number) => {
  'worklet';
  const isBeside = (edge: number) => edge > RUNNER.left && edge < RUNNER.left + RUNNER.width;
  const overlaps = isBeside(forkLeft) || isBeside(forkLeft + FORK_WIDTH);
  return overlaps && runnerHeight < forkHeight - TOUCHABLE_HEIGHT;
};

const step = (game: Game, milliseconds: number, fieldWidth: number): Game => {
  'worklet';
  const time = game.time + milliseconds;
  const hasLanded = game.jumpedAt !== null && time - game.jumpedAt >= RISE_MS + FALL_MS;
  const next = { ...game, time, jumpedAt: hasLanded ? null : game.jumpedAt };
  if (time >= game.nextForkAt) {
    const number = (game.forks.at(-1)?.number ?? 0) + 1;
    const fork = { number, height: 25 + randomWhole(10, 25), startedAt: game.nextForkAt };
    next.forks = [...game.forks, fork].slice(-FORKS_AT_ONCE);
    next.nextForkAt += untilNextFork();
  }
  next.isOver = next.forks.some(fork =>
    isTouched(leftOf(fork, next, fieldWidth), fork.height, heightOf(next)),
  );
  return next;
};

/** Returns the game after the given time, or at the moment when it ended. */
export const advance = (game: Game, milliseconds: number, fieldWidth: number) => {
  'worklet';
  let now = game;
  for (let left = milliseconds; left > 0 && !now.isOver; left -= LONGEST_STEP_MS) {
    now = step(now, Math.min(left, LONGEST_STEP_MS), fieldWidth);
  }
  return now;
};
