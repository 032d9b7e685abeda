import { act, fireEvent, screen } from '@testing-library/react-native';
import { Fragment, useState } from 'react';
import { Text } from 'react-native';
import { renderWithStore, screenWith } from '../../components/testing';
import { answerTo } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { ADD_RECIPE_DIRECTION_MUTATION } from '../../recipes/catalog/recipeAuthoringCatalog';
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
