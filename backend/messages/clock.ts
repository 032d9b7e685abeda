let ahead = 0;

/** The time by which messages become due. Tests and developers can move it. */
export const now = () => Date.now() + ahead;

export const setClock = (time: number) => {
  ahead = time - Date.now();
};
