type Save = () => Promise<unknown>;

const saves = new Set<Save>();

/**
 * For changes that are saved with a delay: before the user is signed out, `save` sends at once what
 * still waits. Answers how to take it back.
 */
export function saveBeforeLogOut(save: Save) {
  saves.add(save);
  return () => {
    saves.delete(save);
  };
}

export const sendPendingSaves = () => Promise.allSettled([...saves].map(save => save()));
