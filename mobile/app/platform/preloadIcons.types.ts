/** Makes every icon known, so that buttons keep their signs when the connection is lost. */
export type PreloadIcons = () => Promise<void>;
