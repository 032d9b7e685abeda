import { ApolloProvider } from '@apollo/client/react';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FoundSomethingWrong } from '../../components/waiting/FoundSomethingWrong';
import { client } from '../../core/data/client';
import { countWaitingChanges, sendChanges } from '../../core/data/connection';
import { answerTo, OFFLINE } from '../../core/data/testing';
import type { RouteParams } from '../../core/navigation/routeParams';
import { CREATE_REPORT } from '../../core/reports/reportCatalog';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import ReportContainer from './ReportContainer';
import ReportDetailsContainer from './ReportDetailsContainer';

const Stack = createStackNavigator<RouteParams>();
const Product = () => <FoundSomethingWrong id="7" type="PRODUCT" />;

const send = answerTo(CREATE_REPORT, {
  createReportMutation: { message: 'We will check it' },
});
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();

async function openProblem(problem: string) {
  send.mockClear();
  toast.mockClear();
  await render(
    <ApolloProvider client={client}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
          <Stack.Screen component={Product} name="ProductContainer" />
          <Stack.Screen component={ReportContainer} name="ReportContainer" />
          <Stack.Screen component={ReportDetailsContainer} name="ReportDetailsContainer" />
        </Stack.Navigator>
      </NavigationContainer>
    </ApolloProvider>,
  );
  await fireEvent.press(screen.getByText('Found something wrong?'));
  await fireEvent.press(screen.getByText(problem));
}

const press = (name: string) =>
  act(async () => fireEvent.press(screen.getAllByRole('button', { name }).at(-1) as never));

const REPORT = { id: '7', reportType: 'PRODUCT', problem: 'Wrong image', detail: 'A cat' };

async function reportCat() {
  await openProblem('Wrong image');
  await fireEvent.changeText(screen.getByLabelText('Describe the problem'), 'A cat');
  await press('Report');
}

test('the user is told that the report has arrived, back where it began', async () => {
  await reportCat();
  await act(settled);
  expect(send).toHaveBeenCalledWith(REPORT);
  expect(toast.mock.calls).toEqual([['We will check it']]);
  expect(screen.queryByText('Wrong image')).toBeNull();
  expect(screen.getByText('Found something wrong?')).toBeVisible();
});

test('a report without a connection is kept with its text until it can be sent', async () => {
  const told = jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();
  send.mockRejectedValueOnce(OFFLINE);
  await reportCat();
  await act(settled);
  expect(told).toHaveBeenCalledTimes(1);
  expect(countWaitingChanges()).toBe(1);
  await act(sendChanges);
  expect(send.mock.calls).toEqual([[REPORT], [REPORT]]);
  expect(countWaitingChanges()).toBe(0);
});

test('the reason "Other" needs a description', async () => {
  await openProblem('Other');
  await press('Report');
  expect(screen.getByText('DESCRIBE THE PROBLEM')).toBeVisible();
  await press('Back');
  expect(screen.queryByText('DESCRIBE THE PROBLEM')).toBeNull();
  expect(screen.getByText('Report a problem')).toBeVisible();
  expect(send).not.toHaveBeenCalled();
});
