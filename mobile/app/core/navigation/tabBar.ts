export type TabBar = {
  showTabBar(): void;
  hideTabBar(): void;
  setVisible(visible: boolean): void;
  isVisible(): boolean;
};

let tabBar: TabBar | undefined;

export const setTabRef = (mounted: TabBar | null | undefined) => {
  tabBar = mounted ?? undefined;
};

/** The bottom tab bar while one is mounted. */
export const getTabRef = () => tabBar;
