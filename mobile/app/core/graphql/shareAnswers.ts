import { ApolloLink } from '@apollo/client';
import { print } from '@apollo/client/utilities';
import { finalize, type Observable, share } from 'rxjs';

let changesAnnounced = 0;

/** Something has changed, says the back end: answers that are under way may not know it yet. */
export const outdateAnswersUnderWay = () => {
  changesAnnounced += 1;
};

type Shared = { changesAnnounced: number; answer: Observable<ApolloLink.Result> };

const underWay = new Map<string, Shared>();

/** Who asks for what is being fetched already gets the same answer, unless that may be out of date. */
export const shareAnswers = new ApolloLink((operation, forward) => {
  if (operation.operationType !== 'query') return forward(operation);
  const question = print(operation.query) + JSON.stringify(operation.variables);
  const known = underWay.get(question);
  if (known?.changesAnnounced === changesAnnounced) return known.answer;

  const forget = () => {
    if (underWay.get(question) === shared) underWay.delete(question);
  };
  const shared = { changesAnnounced, answer: forward(operation).pipe(finalize(forget), share()) };
  underWay.set(question, shared);
  return shared.answer;
});
