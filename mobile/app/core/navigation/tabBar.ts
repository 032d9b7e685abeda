export type TabBar = {
  showTabBar(): void;
  hideTabBar(): void;
  setVisible(visible: boolean): void;
  isVisible(): boolean;
};

let tabBar: TabBar | undefined;
const followers = new Set<() => void>();

export const setTabRef = (mounted: TabBar | null | undefined) => {
  tabBar = mounted ?? undefined;
  for (const follow of followers) follow();
};

/**
 * Calls `follow` when a tab bar mounts, unmounts, shows or hides. The returned function stops that.
 */
export const followTabBar = (follow: () => void) => {
  followers.add(follow);
  return () => {
    followers.delete(follow);
  };
};

/** The bottom tab bar while one is mounted. */
export const getTabRef = () => tabBar;
