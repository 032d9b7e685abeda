import { alert } from '../platform/alert';

const LEAVE = 'Leave';

/** For a user who goes back when saving has failed: whether to leave all the same. */
export async function offerToLeaveUnsaved() {
  const answer = await alert('Your changes are not saved', 'Leave without them?', [
    { text: 'Stay', style: 'cancel' },
    { text: LEAVE, style: 'destructive' },
  ]);
  return answer === LEAVE;
}
