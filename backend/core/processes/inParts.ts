import { letOthersGoFirst, type Turn, takeTurn } from './turns.ts';

// Resolvers answer at once. One that finds thousands of texts to read first ends here, is called
// again when they are read, and lets others go first meanwhile.

class NotReady extends Error {
  prepare: (turn?: Turn) => Promise<void>;
  constructor(prepare: NotReady['prepare']) {
    super('The answer needs something that is worked out first');
    this.prepare = prepare;
  }
}

let canBeCalledAgain = false;

/**
 * Does something for each item, which has to remember its results: the resolver is
 * called again afterwards.
 */
export function inParts<Item>(items: readonly Item[], act: (item: Item) => void) {
  if (!canBeCalledAgain) return items.forEach(act);
  throw new NotReady(async turn => {
    for (const item of items) {
      act(item);
      await letOthersGoFirst(turn);
    }
  });
}

/**
 * Returns the answer of a resolver, which may do something in parts before. A resolver that has
 * waited for something calls this itself.
 */
export function callAgain<Answer>(turn: Turn | undefined, answer: () => Answer): Answer {
  const afterwards = (error: unknown) => {
    if (!(error instanceof NotReady)) throw error;
    return error.prepare(turn).then(() => callAgain(turn, answer)) as Answer;
  };
  const before = canBeCalledAgain;
  canBeCalledAgain = true;
  try {
    return answer();
  } catch (error) {
    return afterwards(error);
  } finally {
    canBeCalledAgain = before;
  }
}

/**
 * All that the server does by itself counts together, so that whoever uses the
 * application goes first.
 */
const SERVER = { user: { id: 0 }, callerAddress: '127.0.0.1' };

/**
 * Does something that nobody has asked for just now in a turn of its own, as if it were a request.
 */
export async function inServersTurn<Result>(act: () => Result): Promise<Awaited<Result>> {
  const turn = await takeTurn(SERVER);
  try {
    return await callAgain(turn, act);
  } finally {
    turn.end();
  }
}
