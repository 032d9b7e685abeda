import { act, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore } from '../components/testing';
import { useSearchField } from './useSearchField';
import { useSearchTabs } from './useSearchTabs';

const mockNavigation = { setParams: jest.fn() };

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => mockNavigation,
}));

let ask: (searchTermOverride?: string) => void;

function Search() {
  const [searchTermOverride, setAsked] = useState<string>();
  ask = setAsked;
  const search = useSearchField('RECIPE', 'soup');
  useSearchTabs({ currentTab: 'EXPLORE', searchTermOverride, search });
  return <Text>{`Found for "${search.submitted ?? ''}"`}</Text>;
}

test.each(['tikka', ''])('another screen’s search "%s" replaces the one before', async term => {
  await renderWithStore(<Search />);
  expect(screen.getByText('Found for "soup"')).toBeTruthy();
  await act(async () => ask(term));
  expect(screen.getByText(`Found for "${term}"`)).toBeTruthy();
});
