import { listAround } from './scrollsBehind.web';
import type { WhenNear } from './whenNear.types';

export const whenNear: WhenNear = (view, tell) => {
  const element = view as HTMLElement | null;
  if (!element) return () => {};
  const observer = new IntersectionObserver(
    entries => entries.some(({ isIntersecting }) => isIntersecting) && tell(),
    { root: listAround(element), rootMargin: '50%' },
  );
  observer.observe(element);
  return () => observer.disconnect();
};
