import {
  advance,
  type Game,
  heightOf,
  isTouched,
  jump,
  leftOf,
  newGame,
  scoreOf,
} from './runningGame';

const WIDTH = 375;

test.each([
  ['a high fork, 30 above the ground', 60, 50, 30, false],
  ['a high fork, just below that', 60, 50, 29.9, true],
  ['a low fork, 15 above the ground', 60, 35, 15, false],
  ['its right edge at the runner', 30, 50, 0, false],
  ['its right edge in the runner', 30.1, 50, 0, true],
  ['its left edge at the back of the runner', 75, 50, 0, false],
])('touching %s', (_, left, height, runnerHeight, touches) => {
  expect(isTouched(left, height, runnerHeight)).toBe(touches);
});

/** Plays the same game at a given frame rate, and jumps whenever a fork comes near. */
function play(framesPerSecond: number, seconds: number) {
  let draws = 0;
  // Produces the same forks at every frame rate.
  jest.spyOn(Math, 'random').mockImplementation(() => ((draws++ * 7) % 10) / 10);
  let game: Game = newGame();
  for (let frame = 0; frame < framesPerSecond * seconds && !game.isOver; frame += 1) {
    const isNear = game.forks.some(fork => {
      const left = leftOf(fork, game, WIDTH);
      return left > 75 && left < 115;
    });
    game = advance(isNear ? jump(game) : game, 1000 / framesPerSecond, WIDTH);
  }
  return game;
}

test.each([20, 60, 144])('the game runs equally fast at %d frames a second', framesPerSecond => {
  const game = play(framesPerSecond, 10.25);
  expect([game.isOver, scoreOf(game)]).toEqual([false, 200]);
  expect(game.forks.at(-1)?.number).toBe(play(60, 10.25).forks.at(-1)?.number);
});

test('a player who doesn’t jump is caught, and the score stops', () => {
  const game = advance(newGame(), 60_000, WIDTH);
  expect(game.isOver).toBe(true);
  expect(advance(game, 5000, WIDTH)).toBe(game);
});

test('a jump rises to 100 in 200 ms, lands after 500 ms, and can’t be repeated in the air', () => {
  const start = { ...newGame(), nextForkAt: Number.POSITIVE_INFINITY };
  const top = advance(jump(start), 200, WIDTH);
  expect(heightOf(top)).toBe(100);
  expect(jump(top)).toBe(top);
  const landed = advance(top, 300, WIDTH);
  expect([heightOf(landed), landed.jumpedAt]).toEqual([0, null]);
});
