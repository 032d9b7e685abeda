import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import type { WebPageProps } from '../../platform/controls/WebPage.types';
import { WebView } from './WebView';

let mockPage: WebPageProps;
const mockHandle = { reload: jest.fn(), goBack: jest.fn(), goForward: jest.fn() };
const mockCreated = jest.fn();

jest.mock('../../platform/controls/WebPage', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return {
    WebPage: (props: WebPageProps) => {
      mockPage = props;
      useEffect(() => {
        mockCreated(props.source.uri);
      }, [props.source.uri]);
      return null;
    },
  };
});

const SOURCE = { uri: 'https://shop.example.co.uk/login' };

async function open(props = {}) {
  mockCreated.mockClear();
  await render(
    <Provider store={createStore(() => ({}))}>
      <WebView source={SOURCE} {...props} />
    </Provider>,
  );
}

const navigate = (url: string, canGoBack = false, canGoForward = false) =>
  act(async () => mockPage.onNavigationStateChange({ url, canGoBack, canGoForward }));

test('the header shows the page’s site and the possible actions', async () => {
  const onNavigationStateChange = jest.fn();
  await open({ onNavigationStateChange });
  expect(screen.queryByLabelText('Page options')).toBeNull();

  await navigate('https://shop.example:x@www.evil.co.uk/');
  expect(screen.getByText('evil.co.uk')).toBeVisible();
  expect(screen.getByLabelText('Page options')).toBeVisible();
  expect(screen.queryByLabelText('Next page')).toBeNull();

  await navigate(SOURCE.uri, true);
  await act(async () => mockPage.ref?.(mockHandle));
  await fireEvent.press(screen.getByLabelText('Previous page'));
  expect(mockHandle.goBack).toHaveBeenCalledTimes(1);
  expect(onNavigationStateChange).toHaveBeenLastCalledWith(SOURCE.uri);
});

test('a page that can’t be reached is loaded again up to three times', async () => {
  await open();
  for (let load = 0; load < 5; load++) {
    await act(async () =>
      mockPage.onLoadEnd({ nativeEvent: { url: SOURCE.uri, domain: 'NSURLErrorDomain' } }),
    );
  }
  expect(mockCreated.mock.calls).toEqual(Array(4).fill([SOURCE.uri]));
});

test.each([
  [0.005, null],
  [0.5, '50%'],
  [0.8, null],
])('loaded to %d, the bar is %s wide', async (progress, width) => {
  await open();
  await act(async () => mockPage.onProgress(progress));
  if (width) expect(screen.getByTestId('load-progress')).toHaveStyle({ width });
  else expect(screen.queryByTestId('load-progress')).toBeNull();
});
