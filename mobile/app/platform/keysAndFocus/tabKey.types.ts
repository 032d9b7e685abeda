/** Whether the user has reached a field with the Tab key, and may be on the way to another one. */
export type IsPassingThrough = () => boolean;
