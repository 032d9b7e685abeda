/** Opens the message that a `mailto:` link describes in the user's e-mail application. */
export type OpenMailLink = (link: string) => Promise<void>;
