import type { FunctionComponent } from 'react';

/**
 * The first element that the Tab key reaches. It skips the screen's content and moves the focus to
 * the tabs at the bottom.
 */
export type SkipLinkComponent = FunctionComponent<{ text: string; toTabsOf: string }>;
