/** No guided tour is shown yet. */
export function* rootShowcase() {}
