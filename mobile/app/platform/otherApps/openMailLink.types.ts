/** Opens the user's e-mail application with the message of a `mailto:` link. */
export type OpenMailLink = (link: string) => Promise<void>;
