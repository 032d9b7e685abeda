import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { client } from '../core/data/client';
import { answerTo } from '../core/data/testing';
import { startFlow } from '../core/store/testing';
import { rosa } from '../core/user/testing';
import { UPDATE_USER_MUTATION } from '../core/user/updateUser';
import { USER_QUERY } from '../core/user/userCatalog';
import { useRememberDiets } from './useRememberDiets';

const store = startFlow(function* nothing() {});
const dispatch = jest.spyOn(store, 'dispatch');

const wrapper = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <ApolloProvider client={client}>{children}</ApolloProvider>
  </Provider>
);

test('after two quick presses, the filters have the value of the last one', async () => {
  let isStored = true;
  answerTo(UPDATE_USER_MUTATION).mockImplementation(async ({ input }) => {
    isStored = !!input.rememberDietsAllergens;
    return { updateUser: { ok: true } };
  });
  answerTo(USER_QUERY).mockImplementation(async () => ({
    me: { ...rosa, userSetting: { id: '1', rememberDietsAllergens: isStored } },
  }));
  const { result } = await renderHook(useRememberDiets, { wrapper });
  dispatch.mockClear();
  const [, remember] = result.current;
  await act(() => Promise.all([remember(false), remember(true)]));
  const types = dispatch.mock.calls.map(([{ type }]) => type);
  expect(types.filter(type => type.includes('DIETS'))).toEqual([
    'CLEAR_DIETS_ALLERGENS_DISLIKED_CACHE',
    'CLEAR_DIETS_ALLERGENS_DISLIKED_CACHE',
    'REFRESH_ALLERGENS_DIETS',
  ]);
});
