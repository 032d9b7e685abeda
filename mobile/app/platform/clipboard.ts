import { setStringAsync } from 'expo-clipboard';

export async function copyText(text: string) {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
}
