import type { SkipLinkComponent } from './SkipLink.types';

export const SkipLink: SkipLinkComponent = ({ text, toTabsOf }) => {
  const skip = () =>
    document
      .getElementById(toTabsOf)
      ?.querySelector<HTMLElement>('[role=tab][aria-selected=true]')
      ?.focus();
  return (
    <button className="skipLink" onClick={skip} type="button">
      {text}
    </button>
  );
};
