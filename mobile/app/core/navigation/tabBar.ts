import { createSignal } from '../store/signal';

export type TabBar = {
  showTabBar(): void;
  hideTabBar(): void;
  setVisible(visible: boolean): void;
  isVisible(): boolean;
};

const tabBar = createSignal<TabBar | undefined>(undefined);

export const setTabRef = (mounted: TabBar | null | undefined) => tabBar.set(mounted ?? undefined);

/**
 * Calls a function when a tab bar mounts, unmounts, shows or hides. Returns one that stops that.
 */
export const followTabBar = tabBar.follow;

/** The bottom tab bar while one is mounted. */
export const getTabRef = tabBar.get;
