import { initialShowcaseItemAdded } from '../actions/onboardingActions';
import { logError } from '../logging/log';
import { appStore } from '../store/appStore';
import { INITIAL_SHOWCASE_ONBOARDING_ID } from './onboardingSteps';

/** An element of a screen that a guided tour can point at, in points of the window. */
export type ShowcaseItem = {
  id?: string;
  /** Corner and size of a rectangle; without `rectangle` centre and radii of an ellipse. */
  itemX: number;
  itemY: number;
  itemW: number;
  itemH: number;
  position?: number;
  rectangle?: boolean;
  onInteract?: () => void;
  onInteractEnd?: () => void;
  onUndoInteraction?: () => void;
  tooltipOffsetY?: number;
  tooltipPointerOffsetX?: number;
  tooltipOffsetYTargetBelow?: number;
  tooltipOffsetYTargetAbove?: number;
  tooltipText?: string;
  /** Finds out where the element is now. Resolves to nothing when it isn't on screen. */
  measure?: () => Promise<ShowcaseItem | undefined>;
};

type Registered = { item: ShowcaseItem; element?: object };

let registered: Registered[] = [];
let visible = false;

const position = ({ item }: Registered) => item.position ?? Number.POSITIVE_INFINITY;

const isSame = (known: Registered, added: Registered) =>
  added.item.id
    ? known.item.id === added.item.id
    : !known.item.id && added.element !== undefined && known.element === added.element;

/**
 * Adds a target, or replaces the one with its id. Targets without an id are told apart by the
 * `element` that registers them, so that a new layout doesn't add another one.
 */
export const addShowcaseItem = (item: ShowcaseItem, element?: object) => {
  try {
    const added = { item, element };
    const isKnown = registered.some(known => isSame(known, added));
    registered = isKnown
      ? registered.map(known => (isSame(known, added) ? added : known))
      : [...registered, added];
    registered.sort((one, other) =>
      position(one) === position(other) ? 0 : position(one) - position(other),
    );
    if (item.id === INITIAL_SHOWCASE_ONBOARDING_ID) {
      appStore.dispatch(initialShowcaseItemAdded(item));
    }
    return item;
  } catch (error) {
    logError(error);
  }
};

/** For an element that goes away. What has an id stays: a tour may still ask for it. */
export const removeShowcaseElement = (element: object) => {
  registered = registered.filter(known => known.item.id || known.element !== element);
};

export const getShowcaseItems = () => registered.map(({ item }) => item);

/** Whether a first-run tour is under way; prompts and badges hold back meanwhile. */
export const getShowcaseVisible = () => visible;

export const setShowcaseVisible = (isVisible: boolean) => {
  visible = isVisible;
};

export const resetShowcase = () => {
  registered = [];
  visible = false;
};
