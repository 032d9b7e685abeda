/** For the end of a list: it asks again when it is next reached, so a failure needs no more. */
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
