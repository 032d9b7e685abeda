import { getStringAsync, setStringAsync } from 'expo-clipboard';

export async function copyText(text: string) {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
}

/** The system may ask the user for permission. If they refuse, this throws. */
export const readCopiedText = () => getStringAsync();
