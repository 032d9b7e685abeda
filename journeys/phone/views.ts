type Props = Record<string, unknown> & { newSource?: { uri?: string; html?: string } };

/** React's own record of a view. */
type Instance = {
  stateNode?: { canonical?: { currentProps?: Props } };
  memoizedProps?: Props;
};

type View = { tag: number; kind: string; props: Props; instance: Instance; children: View[] };

type Size = { width: number; height: number };

const HIDDEN = { display: 'none', activityState: 0 };

const isHidden = ({ props }: View) =>
  Object.entries(HIDDEN).some(([name, value]) => props[name] === value);

const textIn = ({ props, children }: View): string =>
  typeof props.text === 'string' ? props.text : children.map(textIn).join('');

type Tell = (...place: number[]) => void;

/** How the web names the positions of two elements: one is inside the other, or they are apart. */
const POSITION = { inside: 20, apart: 1 };

/**
 * Tells the places of views. Nothing is laid out here, so each one begins at the window's corner.
 * Lists ask for `measureLayout`; as long as they get no answer, they render all of their rows.
 */
export const measurements = ({ width, height }: Size) => ({
  measure: (_: unknown, tell: Tell) => tell(0, 0, width, 100, 0, 0),
  measureInWindow: (_: unknown, tell: Tell) => tell(0, 0, width, 100),
  getBoundingClientRect: () => [0, 0, width, height],
});

/** The views that React Native has drawn, and the fingers that press them. */
export class Views {
  private roots: Record<number, View[]> = {};
  /** What the screen reader was told to say. */
  readonly focusedTexts: string[] = [];
  private readonly window: Size;

  constructor(window: Size) {
    this.window = window;
  }

  /** The paths from the root to each visible view. */
  private *paths(views = Object.values(this.roots).flat(), above: View[] = []): Iterable<View[]> {
    for (const view of views) {
      if (isHidden(view)) continue;
      const path = [...above, view];
      yield path;
      yield* this.paths(view.children, path);
    }
  }

  /** Returns the visible texts, and the labels of buttons without text. */
  texts(): string[] {
    return Array.from(this.paths(), path => path.at(-1) as View).flatMap(view => {
      const { accessibilityLabel } = view.props;
      if (view.kind === 'RCTText' || view.kind === 'Paragraph') return textIn(view);
      return typeof accessibilityLabel === 'string' ? accessibilityLabel : [];
    });
  }

  /** Returns the uppermost view whose properties pass the test. */
  find(test: (view: View) => boolean) {
    return [...this.paths()].findLast(path => test(path.at(-1) as View));
  }

  /** Calls a listener of the view, or of the nearest one around it. */
  send(path: View[], listener: string, nativeEvent: object = {}) {
    for (const { instance } of path.toReversed()) {
      const props = instance.stateNode?.canonical?.currentProps ?? instance.memoizedProps;
      const listen = props?.[listener];
      if (typeof listen !== 'function') continue;
      const target = {};
      const ignore = () => {};
      listen({
        nativeEvent,
        target,
        currentTarget: target,
        persist: ignore,
        stopPropagation: ignore,
        preventDefault: ignore,
      });
      return;
    }
    throw new Error(`Nothing listens to ${listener}`);
  }

  /**
   * Returns the uppermost view of this kind, and the function that calls its listeners. With an
   * address, it is the web view in which the application has opened it.
   */
  ofKind(kind: string, address?: string) {
    const path = this.find(
      ({ kind: found, props }) => found === kind && (!address || props.newSource?.uri === address),
    );
    const view = path?.at(-1);
    return (
      path &&
      view && {
        tag: view.tag,
        props: view.props,
        send: (listener: string, details: object) => this.send(path, listener, details),
      }
    );
  }

  press(label: string) {
    const path = this.find(
      view => view.props.accessibilityLabel === label || textIn(view) === label,
    );
    if (!path) throw new Error(`There is no "${label}" among ${this.texts().join(' | ')}`);
    this.send(path, 'onClick');
  }

  private field(label: string) {
    return this.find(
      ({ kind, props }) =>
        kind.includes('TextInput') && [props.accessibilityLabel, props.placeholder].includes(label),
    );
  }

  type(label: string, text: string) {
    const path = this.field(label);
    if (!path) throw new Error(`There is no field "${label}"`);
    this.send(path, 'onChange', { text, eventCount: 1 });
  }

  /** A view is a new object each time it is drawn, but keeps its tag. */
  private pathTo = ({ tag }: View) => this.find(view => view.tag === tag);

  /** How React Native finds one view from another. */
  tree = () => ({
    getParentNode: (view: View) => this.pathTo(view)?.at(-2)?.instance ?? null,
    compareDocumentPosition: (view: View, other: View) =>
      this.pathTo(other)?.some(({ tag }) => tag === view.tag) ? POSITION.inside : POSITION.apart,
  });

  typedIn = (label: string) => this.field(label)?.at(-1)?.props.text;

  /** What React Native asks of the system's views. */
  uiManager() {
    const copy = (view: View, props: Props = {}, children = view.children): View => ({
      ...view,
      props: { ...view.props, ...props },
      children: [...children],
    });
    const known = {
      createNode: (tag: number, kind: string, _root: number, props: Props, instance: Instance) => ({
        tag,
        kind,
        props: { ...props },
        instance,
        children: [],
      }),
      cloneNode: (view: View) => copy(view),
      cloneNodeWithNewChildren: (view: View, children: View[] = []) => copy(view, {}, children),
      cloneNodeWithNewProps: (view: View, props: Props) => copy(view, props),
      cloneNodeWithNewChildrenAndProps: (view: View, ...changes: (View[] | Props)[]) => {
        const children = changes.find(Array.isArray) ?? [];
        const props = changes.find(change => !Array.isArray(change)) as Props;
        return copy(view, props, children);
      },
      appendChild: (parent: View, child: View) => {
        parent.children.push(child);
        return parent;
      },
      createChildSet: () => [],
      appendChildToSet: (set: View[], child: View) => {
        set.push(child);
      },
      completeRoot: (root: number, set: View[]) => {
        this.roots[root] = [...set];
      },
      ...measurements(this.window),
      findShadowNodeByTag_DEPRECATED: () => null,
      sendAccessibilityEvent: (view: View) => {
        this.focusedTexts.push(textIn(this.pathTo(view)?.at(-1) ?? view));
      },
      unstable_DefaultEventPriority: 32,
      unstable_DiscreteEventPriority: 2,
      unstable_ContinuousEventPriority: 8,
      unstable_IdleEventPriority: 268435456,
      unstable_getCurrentEventPriority: () => 32,
    };
    // The others only draw.
    return new Proxy<Record<string, unknown>>(known, {
      get: (target, name: string) => (name in target ? target[name] : () => {}),
    });
  }
}
