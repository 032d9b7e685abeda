import { alert } from '../../../../platform/controls/alert';
import { copyText } from '../../../../platform/otherApps/clipboard';
import { showFailure } from '../../../toast/failures';
import { ToastService } from '../../../toast/toastService';
import { pluralize } from '../../../utils/units';
import { kindNamed } from './changeKinds';
import type { Change } from './unsentChanges';

const COPY = 'Copy Text';

async function copy(text: string) {
  try {
    await copyText(text);
    ToastService.showToast('Copied to clipboard');
    return true;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

/**
 * Tells the user that these changes were meant for another household, and returns what they have
 * typed. Resolves when they have copied or discarded it.
 */
export async function returnTexts(changes: readonly Change[]) {
  const typed = changes.flatMap(({ kind, data }) => kindNamed(kind)?.typed?.(data) ?? []);
  const texts = [...new Set(typed.filter(Boolean))].join('\n');
  const title = 'You are in another household now';
  const count = pluralize(changes.length, 'change');
  const reason = `${count} that you made before ${changes.length === 1 ? 'was' : 'were'} not saved, so nobody here can see ${changes.length === 1 ? 'it' : 'them'}.`;
  if (!texts) return void (await alert(title, reason));
  const ask = () =>
    alert(title, `${reason} You wrote:\n\n${texts}`, [
      { text: 'Discard', style: 'cancel' },
      { text: COPY },
    ]);
  while ((await ask()) === COPY) if (await copy(texts)) return;
}
