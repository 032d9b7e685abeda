import { ApolloProvider } from '@apollo/client/react';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FoundSomethingWrong } from '../../components/common/FoundSomethingWrong';
import { client } from '../../core/graphql/client';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import type { RouteParams } from '../../core/navigation/routeParams';
import { CREATE_REPORT } from '../../core/reports/reportCatalog';
import { ToastService } from '../../core/toast/toastService';
import ReportContainer from './ReportContainer';
import ReportDetailsContainer from './ReportDetailsContainer';

const Stack = createStackNavigator<RouteParams>();
const Product = () => <FoundSomethingWrong id="7" type="PRODUCT" />;

const send = answerTo(CREATE_REPORT, {
  createReportMutation: { message: 'We will check it' },
});
const toast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
const ERROR = "We couldn't receive your report.\nPlease, try again later.";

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

test.each([
  ['answers', () => {}, 'We will check it'],
  ['cannot be reached', () => send.mockRejectedValueOnce(OFFLINE), ERROR],
])('the back end %s: the user is told, back where the report began', async (_, prepare, words) => {
  prepare();
  await openProblem('Wrong image');
  await fireEvent.changeText(screen.getByLabelText('Describe the problem'), 'A cat');
  await press('Report');
  expect(send).toHaveBeenCalledWith({
    id: '7',
    reportType: 'PRODUCT',
    problem: 'Wrong image',
    detail: 'A cat',
  });
  expect(toast.mock.calls).toEqual([[words]]);
  expect(screen.queryByText('Wrong image')).toBeNull();
  expect(screen.getByText('Found something wrong?')).toBeVisible();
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
