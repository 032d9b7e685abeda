/** An optional field: the back end sends null, and it is undefined until it has been read. */
export type Maybe<T> = T | null | undefined;
