/** Starts the application step by step. */
export type InTurns = (steps: readonly (() => void)[]) => void;
