import { act, fireEvent, screen } from '@testing-library/react-native';
import { Fragment, useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import {
  ADD_RECIPE_DIRECTION_MUTATION,
  EDIT_RECIPE_DIRECTION_MUTATION,
} from '../../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import CreateRecipeAddStepContainer from './CreateRecipeAddStepContainer';

answerTo(RECIPE_QUERY);
answerTo(ADD_RECIPE_DIRECTION_MUTATION, { addRecipeDirection: { success: true } });

function Form() {
  const [visit, setVisit] = useState(1);
  const route = { params: { recipe: { id: '7', title: 'Porridge' } } };
  return (
    <>
      <Text onPress={() => setVisit(visit + 1)}>Open again</Text>
      <Fragment key={visit}>
        {screenWith(CreateRecipeAddStepContainer, { navigation: { replace: jest.fn() }, route })}
      </Fragment>
    </>
  );
}

test('a half-written step stays until it is saved', async () => {
  const text = 'Stir until your arm aches';
  const press = async (button: string) => {
    await fireEvent.press(screen.getByText(button));
    await act(settled);
  };
  await renderWithStore(<Form />);
  await fireEvent.changeText(screen.getByLabelText('STEP DESCRIPTION'), text);
  await press('Open again');
  expect(screen.getByDisplayValue(text)).toBeTruthy();
  await press('SAVE');
  await press('Open again');
  expect(screen.queryByDisplayValue(text)).toBeNull();
});

test('an imported step that is longer than others is only refused if it is changed', async () => {
  const edit = answerTo(EDIT_RECIPE_DIRECTION_MUTATION, { editRecipeDirection: { success: true } });
  const text = 'Stir. '.repeat(100);
  const itemToEdit = { node: { id: '3', rawDirectionString: text } };
  const route = { params: { recipe: { id: '7', title: 'Porridge' }, itemToEdit } };
  const navigation = { replace: jest.fn() };
  await renderWithStore(screenWith(CreateRecipeAddStepContainer, { navigation, route }));
  await fireEvent.press(screen.getByText('SAVE'));
  await act(settled);
  expect(edit).toHaveBeenCalledTimes(1);
  await fireEvent.changeText(screen.getByLabelText('STEP DESCRIPTION'), `${text}!`);
  await fireEvent.press(screen.getByText('SAVE'));
  expect(screen.getByText(/TOO LONG. 601\/500/)).toBeTruthy();
  expect(edit).toHaveBeenCalledTimes(1);
});
