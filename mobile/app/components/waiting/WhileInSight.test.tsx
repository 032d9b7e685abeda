import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { WhileInSight } from './WhileInSight';

let mockIsInSight = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsInSight }));

const shelf = (text: string) => (
  <WhileInSight>
    <Text>{text}</Text>
  </WhileInSight>
);

test('a covered list follows what has changed meanwhile as soon as somebody returns', async () => {
  await render(shelf('1 ITEM'));
  mockIsInSight = false;
  await screen.rerender(shelf('2 ITEMS'));
  expect(screen.queryByText('2 ITEMS')).toBeNull();
  mockIsInSight = true;
  await screen.rerender(shelf('2 ITEMS'));
  expect(screen.getByText('2 ITEMS')).toBeTruthy();
});
