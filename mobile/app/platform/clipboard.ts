import { getStringAsync, setStringAsync } from 'expo-clipboard';

export async function copyText(text: string) {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
}

/** The system may ask the user first; an answer that is no throws. */
export const readCopiedText = () => getStringAsync();
