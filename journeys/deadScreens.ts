export const DEAD_SCREEN = 'This screen stands still, but nothing on it reacts';

/**
 * Runs in the page. It reports a screen that the browser takes for inert after it has slid in,
 * although no sheet covers it.
 */
export function reportDeadScreens(message: string) {
  const { animate } = Element.prototype;
  Element.prototype.animate = function (...movement) {
    const animation = animate.apply(this, movement);
    const look = () => {
      const { interactivity } = getComputedStyle(this) as { interactivity?: string };
      if (interactivity === 'inert' && !this.closest('[inert]')) reportError(new Error(message));
    };
    animation.addEventListener('finish', () => setTimeout(look, 100));
    return animation;
  };
}
