import { act, render } from '@testing-library/react-native';
import type { WebPageProps } from '../../platform/controls/WebPage.types';
import { getWebviewManagerRef } from '../hiddenWebviews';
import { InvisibleWebviewManager } from './InvisibleWebviewManager';

let mockPage: WebPageProps;
jest.mock('../../platform/controls/WebPage', () => ({
  WebPage: (props: WebPageProps) => {
    mockPage = props;
    return null;
  },
}));

test('a retailer’s sign-in page on another subdomain is heard, and a stranger’s page isn’t', async () => {
  await render(<InvisibleWebviewManager />);
  const heard = jest.fn().mockResolvedValue(false);
  await act(async () => {
    getWebviewManagerRef()?.mountCustomJSWebview({
      url: 'https://www.shop.example',
      injectedJavaScript: 'true',
      onMessageCallback: heard,
    });
  });
  const post = (origin: string) =>
    mockPage.onMessage?.({ nativeEvent: { origin, data: JSON.stringify(origin) } });
  for (const host of ['www.shop.example', 'login.shop.example', 'shop.example.stranger.example']) {
    post(`https://${host}`);
  }
  expect(heard.mock.calls).toEqual([['https://www.shop.example'], ['https://login.shop.example']]);
});
