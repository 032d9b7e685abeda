/** Lays out what has been rendered. A phone does that beside the application's own work. */
export function layOut() {}
