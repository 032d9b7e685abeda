/** For the end of a list. A failure needs no message: the list asks again when its end is next reached. */
export async function fetchNextPage(
  hasNextPage: boolean | undefined,
  fetchMore: () => Promise<unknown>,
) {
  if (!hasNextPage) return;
  try {
    await fetchMore();
  } catch {
    // The client has reported the error.
  }
}
