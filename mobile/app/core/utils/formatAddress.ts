import type { Maybe } from './maybe';

type Place = {
  address?: Maybe<string>;
  city?: Maybe<string>;
  state?: Maybe<string>;
  zipCode?: Maybe<string>;
};

const join = (parts: Maybe<string>[], separator: string) => parts.filter(Boolean).join(separator);

/** "Portland, OR, 97214" */
export const formatCity = ({ city, state, zipCode }: Place) => join([city, state, zipCode], ', ');

/** The street in the first line, and "Portland, OR 97214" in the second. */
export const formatAddress = ({ address, city, state, zipCode }: Place) =>
  join([address, join([city, join([state, zipCode], ' ')], ', ')], '\n');
