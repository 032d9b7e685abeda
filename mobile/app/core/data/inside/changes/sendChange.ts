import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { appStore } from '../../../store/appStore';
import { Refusal } from '../../../toast/failures';
import { client } from '../requests/client';
import { type Answer, kindNamed, type Post } from './changeKinds';
import { patiently } from './patience';
import type { Change } from './unsentChanges';

/**
 * Sends one change with the time since it was made, so that the back end can ignore it where others
 * have decided since. Resolves to the answer, to the function that writes the answered records into
 * the cache, and to the fields that others have decided about. Throws a `Refusal` if the back end
 * refuses it.
 */
export async function sendChange({ key, madeAt, memberSince, kind, data }: Change) {
  const { userId } = appStore.getState().authProps;
  const cacheWrites: (() => void)[] = [];
  let isGone = false;
  let overtaken: readonly string[] = [];

  const post = (mutation: TypedDocumentNode, variables: OperationVariables) =>
    patiently(async signal => {
      const answer = await client.mutate<Record<string, unknown>>({
        mutation,
        variables,
        // The queue first stores the change itself, which the answer may correct.
        fetchPolicy: 'no-cache',
        context: { changeId: key, userId, madeAt, memberSince, fetchOptions: { signal } },
      });
      isGone = !!answer.extensions?.isGone;
      overtaken = (answer.extensions?.overtaken as string[] | undefined) ?? [];
      cacheWrites.push(() => {
        client.cache.write({
          dataId: 'ROOT_MUTATION',
          query: client.documentTransform.transformDocument(mutation),
          variables,
          result: answer.data,
        });
      });
      return Object.values(answer.data ?? {})[0];
    });

  const answer: Answer = (await kindNamed(kind)?.send(data, post as Post)) ?? {};
  if (answer.success === false) throw new Refusal(answer.message, isGone);
  const writeAnswer = () => {
    for (const write of cacheWrites) write();
    client.cache.evict({ id: 'ROOT_MUTATION' });
  };
  return { answer, writeAnswer, overtaken };
}
