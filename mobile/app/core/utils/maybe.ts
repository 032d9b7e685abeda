/** How the back end's optional fields arrive: null from it, undefined while nothing is read. */
export type Maybe<T> = T | null | undefined;
