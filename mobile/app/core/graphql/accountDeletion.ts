let isDeleting = false;

/** Until the user is signed out, requests then fail as after an expired session. */
export const isAccountBeingDeleted = () => isDeleting;

export async function whileDeletingAccount(work: () => Promise<void>) {
  isDeleting = true;
  try {
    await work();
  } finally {
    isDeleting = false;
  }
}
