/** Orders are not imported in the background yet. */
export function* rootBackgroundTasks() {}
