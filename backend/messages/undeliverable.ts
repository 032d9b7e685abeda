/** Means that trying again is of no use. */
export class Undeliverable extends Error {}
