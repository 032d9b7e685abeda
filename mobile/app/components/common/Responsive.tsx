import type { ComponentType } from 'react';
import { type WithScreenWidth, withScreenWidth } from './withScreenWidth';

type Layouts = {
  /** Rendered in a narrow window. */
  Short: ComponentType<never>;
  /** Rendered in a wide window. */
  Wide: ComponentType<never>;
};

function Switch({ Short, Wide, ...props }: Layouts & Partial<WithScreenWidth>) {
  const Layout = (props.isWideScreen ? Wide : Short) as ComponentType<typeof props>;
  return <Layout {...props} />;
}

type LayoutSwitch = <Own extends object>(props: Layouts & Own) => React.JSX.Element;

/**
 * Renders one of two layouts, depending on the window's width, and passes all other props on to it.
 */
const Responsive = withScreenWidth()(Switch) as LayoutSwitch;
export default Responsive;
