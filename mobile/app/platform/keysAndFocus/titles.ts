import type { HostInstance } from 'react-native';

/** The titles and headings on all open screens, in the order of their appearance. */
const titles = new Set<HostInstance>();

/** The `ref` of each title, because React Native can't look for them later. */
export function rememberTitle(title: HostInstance | null) {
  if (!title) return;
  titles.add(title);
  return () => {
    titles.delete(title);
  };
}

type Screen = Pick<HostInstance, 'contains'>;

export const titleOf = (screen: Screen) => [...titles].find(title => screen.contains(title));
