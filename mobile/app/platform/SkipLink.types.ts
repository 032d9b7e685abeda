import type { FunctionComponent } from 'react';

/** The first thing that the keyboard reaches: leads past what fills the screen, to the tabs below it. */
export type SkipLinkComponent = FunctionComponent<{ text: string; toTabsOf: string }>;
