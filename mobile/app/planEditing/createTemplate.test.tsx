import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore, SheetHost } from '../components/testing';
import { answerTo, OFFLINE } from '../core/data/testing';
import { NavigationService } from '../core/navigation/navigationService';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { knowRosa } from '../core/user/testing';
import {
  CREATE_TEMPLATE_PLAN_MUTATION,
  DELETE_PLAN_MUTATION,
  EDIT_PLAN_MUTATION,
} from '../plans/catalog/planMutations';
import { planWith } from '../plans/testing';
import { createTemplate } from './createTemplate';

test('a second try goes on with the template that the first one has created', async () => {
  knowRosa();
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const create = answerTo(CREATE_TEMPLATE_PLAN_MUTATION, {
    createTemplatePlan: { success: true, plan: { id: '30' } },
  });
  const setUp = answerTo(EDIT_PLAN_MUTATION, { editPlan: { success: true } });
  setUp.mockRejectedValueOnce(OFFLINE);
  await renderWithStore(<SheetHost />);
  await act(() => createTemplate());
  for (const title of ['Soups', 'Soups and stews']) {
    await fireEvent.changeText(screen.getByLabelText('Plan Title'), title);
    await fireEvent.press(screen.getByText('Save'));
    await act(settled);
  }
  expect(create).toHaveBeenCalledTimes(1);
  expect(setUp).toHaveBeenLastCalledWith(
    expect.objectContaining({ planId: '30', title: 'Soups and stews' }),
  );
});

test('a template that can’t be shared is saved privately, and the user is told why', async () => {
  knowRosa();
  const told = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  const open = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  const create = answerTo(CREATE_TEMPLATE_PLAN_MUTATION, {
    createTemplatePlan: { success: true, plan: { id: '32' } },
  });
  answerTo(EDIT_PLAN_MUTATION).mockImplementation(async variables => ({
    editPlan: variables.public
      ? { success: false, message: 'You can share up to 20 plans with everybody' }
      : { success: true },
  }));
  await createTemplate(planWith({ name: 'Soups' }));
  await settled();
  expect(create).toHaveBeenCalledWith({ title: 'Soups', isDraft: true });
  expect(told.mock.calls).toEqual([
    ['Your template stays private: You can share up to 20 plans with everybody'],
  ]);
  expect(open).toHaveBeenCalledWith('EditPlanMetaContainer', expect.anything());
});

test('a template that could not be set up is not left behind', async () => {
  knowRosa();
  jest.spyOn(ToastService, 'showToast').mockReturnValue();
  answerTo(CREATE_TEMPLATE_PLAN_MUTATION, {
    createTemplatePlan: { success: true, plan: { id: '31' } },
  });
  answerTo(EDIT_PLAN_MUTATION, { editPlan: { success: false, message: 'Not now' } });
  const remove = answerTo(DELETE_PLAN_MUTATION, { deletePlan: { success: true } });
  await createTemplate(planWith({ name: 'Soups' }));
  await settled();
  expect(remove).toHaveBeenCalledWith({ planId: '31' });
});
