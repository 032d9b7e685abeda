import type { ComponentType } from 'react';
import { type ScreenWidth, useScreenWidth } from './useScreenWidth';

type Layouts<Props> = {
  /** Rendered in a narrow window. */
  Short: ComponentType<Props & ScreenWidth>;
  /** Rendered in a wide window. */
  Wide: ComponentType<Props & ScreenWidth>;
};

/**
 * Renders one of two layouts, depending on the window's width. It receives all other props, and the
 * window's size.
 */
export function Responsive<Props>({ Short, Wide, ...props }: Layouts<Props> & Props) {
  const size = useScreenWidth();
  const Layout = size.isWideScreen ? Wide : Short;
  return <Layout {...(props as Props)} {...size} />;
}
