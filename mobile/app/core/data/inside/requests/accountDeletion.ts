let isDeleting = false;

/** Until the user is signed out, requests then fail as after an expired session. */
export const isAccountBeingDeleted = () => isDeleting;

export async function whileDeletingAccount<Result>(work: () => Promise<Result>) {
  isDeleting = true;
  try {
    return await work();
  } finally {
    isDeleting = false;
  }
}
