import type { OperationVariables, TypedDocumentNode } from '@apollo/client';
import { Kind } from 'graphql';
import { client } from '../graphql/client';
import { initializeDeviceUUID } from '../graphql/deviceUuid';
import { serverTime } from '../graphql/serverTime';
import { appStore } from '../store/appStore';
import { Refusal } from '../toast/failures';
import { type Answer, kindNamed, type Post } from './changeKinds';
import { patiently } from './patience';
import type { Change } from './unsentChanges';

const takes = ({ definitions }: TypedDocumentNode, name: string) =>
  definitions.some(
    definition =>
      definition.kind === Kind.OPERATION_DEFINITION &&
      definition.variableDefinitions?.some(({ variable }) => variable.name.value === name),
  );

/**
 * Sends one change with the time since it was made, so that the back end can ignore it where others
 * have decided since. Resolves to the answer, to the function that writes the answered records into
 * the cache, and to the fields that others have decided about. Throws a `Refusal` if the back end
 * refuses it.
 */
export async function sendChange({ key, madeAt, kind, data }: Change) {
  const { userId } = appStore.getState().authProps;
  const deviceUuid = await initializeDeviceUUID();
  const cacheWrites: (() => void)[] = [];
  let isGone = false;
  let overtaken: readonly string[] = [];

  const post = async (mutation: TypedDocumentNode, given: OperationVariables) => {
    const sentAt = serverTime();
    const madeSecondsAgo = (sentAt - madeAt) / 1000;
    const variables = {
      ...(takes(mutation, 'madeSecondsAgo') && { madeSecondsAgo }),
      ...(takes(mutation, 'deviceUuid') && { deviceUuid }),
      ...given,
    };
    return patiently(async signal => {
      const answer = await client.mutate<Record<string, unknown>>({
        mutation,
        variables,
        // The queue first stores the change itself, which the answer may correct.
        fetchPolicy: 'no-cache',
        context: { changeId: key, userId, sentAt, fetchOptions: { signal } },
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
  };

  const answer: Answer = (await kindNamed(kind)?.send(data, post as Post)) ?? {};
  if (answer.success === false) throw new Refusal(answer.message, isGone);
  const writeAnswer = () => {
    for (const write of cacheWrites) write();
    client.cache.evict({ id: 'ROOT_MUTATION' });
  };
  return { answer, writeAnswer, overtaken };
}
