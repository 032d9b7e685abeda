/** Whether the user came to a field by the Tab key: they may only be passing through. */
export type IsPassingThrough = () => boolean;
