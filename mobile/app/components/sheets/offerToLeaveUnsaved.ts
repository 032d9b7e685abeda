import { alert } from '../../platform/controls/alert';

const LEAVE = 'Leave';

/** Asks a user whose changes could not be saved whether to leave the screen without them. */
export async function offerToLeaveUnsaved() {
  const answer = await alert('Your changes are not saved', 'Leave without them?', [
    { text: 'Stay', style: 'cancel' },
    { text: LEAVE, style: 'destructive' },
  ]);
  return answer === LEAVE;
}
