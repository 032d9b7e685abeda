import type { ComponentType } from 'react';
import { type WithScreenWidth, withScreenWidth } from './withScreenWidth';

type Layouts = {
  /** Drawn in a narrow window. */
  Short: ComponentType<never>;
  /** Drawn in a wide one. */
  Wide: ComponentType<never>;
};

function Switch({ Short, Wide, ...props }: Layouts & Partial<WithScreenWidth>) {
  const Layout = (props.isWideScreen ? Wide : Short) as ComponentType<typeof props>;
  return <Layout {...props} />;
}

type LayoutSwitch = <Own extends object>(props: Layouts & Own) => React.JSX.Element;

/** Draws one of two layouts by the window's width and hands it all other properties. */
const Responsive = withScreenWidth()(Switch) as LayoutSwitch;
export default Responsive;

/** The same, rendered again only when the window turns from narrow to wide or back. */
export const ResponsiveLazy = withScreenWidth({ alwaysUpdate: false })(Switch) as LayoutSwitch;
