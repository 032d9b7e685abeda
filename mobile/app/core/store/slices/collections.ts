type CollectionsState = { currentTimeOfDayContext: string };

const INITIAL_STATE: CollectionsState = { currentTimeOfDayContext: '' };

export const collections = (state = INITIAL_STATE) => state;
