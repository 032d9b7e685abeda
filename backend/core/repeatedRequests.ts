import type { ExecutionArgs, ExecutionResult } from 'graphql';
import type { Plugin } from 'graphql-yoga';
import type { Context } from './context.ts';

/** Whoever makes a change again after this time means another one. */
const REMEMBERED_MS = 10 * 60 * 1000;

/** By user and change. An answer may still be on its way when the change is made again. */
const answers = new Map<string, Promise<ExecutionResult>>();

/**
 * If the answer to a change gets lost, it seems to have failed, and the user makes it again. The
 * device then sends the same id, and gets the answer to the first request instead of a second recipe.
 */
export const repeatedRequests: Plugin = {
  onExecute({ args, executeFn, setExecuteFn }) {
    const { request, user } = args.contextValue as unknown as Context & { request: Request };
    const changeId = request?.headers.get('change-id');
    if (!changeId || !user) return;
    const key = `${user.id} ${changeId}`;
    setExecuteFn((given: ExecutionArgs) => {
      const known = answers.get(key);
      if (known) return known;
      const answer = Promise.resolve<ExecutionResult>(executeFn(given));
      answers.set(key, answer);
      const forget = () => answers.delete(key);
      answer.then(
        ({ errors }) => (errors ? forget() : setTimeout(forget, REMEMBERED_MS).unref()),
        forget,
      );
      return answer;
    });
  },
};
