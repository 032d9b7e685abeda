import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { saveAfterPause, saveInOrder, saveUnlessUndone } from '../../core/session/savesInOrder';
import { showFailure } from '../../core/toast/failures';
import { triggerHapticFeedback } from '../../platform/haptics';

const PAUSE_AFTER_LAST_PRESS_MS = 800;
const UNDO_WINDOW_MS = 3000;

const toHundredths = (quantity: number) => Number(quantity.toFixed(2));

/**
 * The next quantity after a press. Quantities below 1 change in tenths, unless only whole numbers
 * make sense.
 */
export const STEPS = {
  tenths: {
    up: (quantity: number) => toHundredths(quantity + (quantity < 1 ? 0.1 : 1)),
    down: (quantity: number) => toHundredths(Math.max(quantity - (quantity > 1 ? 1 : 0.1), 0.1)),
  },
  whole: {
    up: (quantity: number) => toHundredths(quantity + 1),
    down: (quantity: number) => toHundredths(Math.max(quantity - 1, 1)),
  },
};

/**
 * A rejection is shown to the user; `false` means that the save failed and the user has been told
 * already.
 */
type Saving = Promise<unknown>;

type Options = {
  /**
   * The id of the counted product. When a list reuses the buttons for another product, the state is
   * reset.
   */
  of?: string;
  /**
   * The type of the record that contains the quantity, such as `PurchaseNode`, so that all changes
   * of a record are saved in order. What has no record of its own uses any other name.
   */
  entry: string;
  /**
   * The entry's id. A quantity that was chosen before the entry exists is saved when its id
   * arrives.
   */
  id?: string;
  /** The stored quantity; null while there is no entry. */
  quantity: number | null;
  steps?: keyof typeof STEPS;
  /**
   * Whether the buttons adopt a new `quantity`: always, only when the entry has just been created,
   * or never.
   */
  follows?: 'always' | 'arrival' | 'never';

  /** Without it, the quantity is only counted, not saved. */
  save?: (quantity: number, id: string) => Saving;
  pauseMs?: number;
  /**
   * Resolves to the new entry's id if the back end returns it. Resolves to null when the entry is
   * created later without the quantity, which is then saved separately.
   */
  add?: (quantity: number) => Saving;
  /**
   * Waits this long before adding, so that the first presses are sent as one request. A removal
   * during that time cancels it.
   */
  addPauseMs?: number;
  remove?: (id?: string) => Saving;
  /**
   * How long a removal can be undone. With 0 it is sent at once, and replaces a quantity that
   * hasn't been sent.
   */
  undoWindowMs?: number;
  /** Shows the unsaved quantity on other screens too. Returns the function that takes it back. */
  show?: (quantity: number | null) => (() => void) | undefined;
  /** Shows an added or removed entry here before the back end has saved it. */
  optimistic?: boolean;

  /** Called after each press, and with the stored quantity when saving has failed. */
  onChange?: (quantity: number) => void;
  /** Called when a removal starts. `cancel` returns whether it could still stop the removal. */
  onRemove?: (cancel: () => boolean) => void;
  /** Called when the removal was cancelled or has failed. */
  onUndoRemove?: () => void;
};

/** What delayed saves need when they run, even after the component has unmounted. */
type Counted = {
  of?: string;
  id?: string;
  saved: number | null;
  /** The quantity that was chosen before there was an entry to save it to. */
  unsent?: number;
  latestPress: number;
  isAddWaiting: boolean;
  cancelRemoval?: () => boolean;
};

type Shown = {
  counted: Counted;
  quantity: number | null;
  /** The user's quantity isn't saved yet, so an older one must not replace it. */
  isChanging: boolean;
  isRemoving: boolean;
  known: Pick<Options, 'id' | 'quantity'>;
};

const firstShown = ({ of, id, quantity }: Options): Shown => ({
  counted: { of: of ?? id, id, saved: quantity, latestPress: 0, isAddWaiting: false },
  quantity,
  isChanging: false,
  isRemoving: false,
  known: { id, quantity },
});

function withNews(shown: Shown, options: Options): Shown {
  const { of, id, quantity, follows = 'always' } = options;
  const { known, counted, isChanging, isRemoving } = shown;
  if ((of ?? id) !== counted.of) return firstShown(options);
  if (id === known.id && quantity === known.quantity) return shown;
  const isWanted = follows === 'always' || (follows === 'arrival' && !known.id && !!id);
  const isFollowed = isWanted && !isChanging && !isRemoving;
  return { ...shown, known: { id, quantity }, quantity: isFollowed ? quantity : shown.quantity };
}

/**
 * Returns a quantity that the user changes with quick presses. It changes on screen at once, and is
 * saved after the last press or before signing out. If saving fails, the stored value is shown
 * again. Most callers render it with `QuantityPill`.
 */
export function useQuantity(options: Options) {
  const [held, setShown] = useState(() => firstShown(options));
  const shown = withNews(held, options);
  if (shown !== held) setShown(shown);
  const { counted } = shown;
  const quantity = shown.isRemoving && options.optimistic ? null : shown.quantity;

  const update = (news: Partial<Shown>) =>
    setShown(latest => (latest.counted === counted ? { ...latest, ...news } : latest));

  const lines = () => {
    const own = `${options.entry} for ${counted.of}`;
    return counted.id ? [own, `${options.entry}:${counted.id}`] : [own];
  };

  async function change(wanted: number, save: () => Saving, pauseMs: number) {
    if (!shown.isChanging) counted.saved = quantity;
    counted.latestPress += 1;
    const press = counted.latestPress;
    const saving =
      pauseMs > 0 ? saveAfterPause(lines(), save, pauseMs) : saveInOrder(lines(), save);
    // Shown only now, because the line above may have sent an earlier change, and this one has to
    // lie on top of it.
    const takeOff = options.show?.(wanted);
    const isSaved = await succeeds(saving);
    takeOff?.();
    if (press !== counted.latestPress || counted.unsent) return;
    if (isSaved) return update({ isChanging: false });
    // The stored value may have changed since, even by this change if only its answer was lost.
    const known = { id: counted.id, quantity: counted.saved };
    update({ isChanging: false, quantity: counted.saved, known });
    if (counted.saved) options.onChange?.(counted.saved);
  }

  const saveQuantity = (wanted: number) =>
    change(
      wanted,
      async () => {
        if (!counted.id) {
          counted.unsent = wanted;
          return;
        }
        const answer = await options.save?.(wanted, counted.id);
        if (answer !== false) counted.saved = wanted;
        return answer;
      },
      options.pauseMs ?? PAUSE_AFTER_LAST_PRESS_MS,
    );

  function saveNew(wanted: number) {
    const { addPauseMs = 0 } = options;
    counted.isAddWaiting = addPauseMs > 0;
    const save = async () => {
      counted.isAddWaiting = false;
      const id = await options.add?.(wanted);
      if (typeof id === 'string') counted.id = id;
      if (id === null && wanted > 1) counted.unsent = wanted;
      if (id !== false) counted.saved = wanted;
      return id;
    };
    return change(wanted, save, addPauseMs);
  }

  const choose = (wanted: number) => {
    triggerHapticFeedback();
    if (counted.cancelRemoval) return;
    update({ quantity: wanted, isChanging: !!options.save });
    options.onChange?.(wanted);
    if (counted.isAddWaiting) saveNew(wanted);
    else if (options.save) saveQuantity(wanted);
  };
  const steps = STEPS[options.steps ?? 'tenths'];

  const saveUnsent = useEffectEvent(() => {
    if (!options.id || options.id === counted.id) return;
    counted.id = options.id;
    const { unsent } = counted;
    counted.unsent = undefined;
    if (unsent && unsent === quantity) saveQuantity(unsent);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when an entry arrives
  useEffect(() => saveUnsent(), [options.id]);

  // After unmounting or switching to another product, running saves go on, but no longer update
  // these buttons.
  useEffect(
    () => () => {
      counted.latestPress += 1;
    },
    [counted],
  );

  function add() {
    // The removal could be cancelled, so the entry still exists.
    if (counted.cancelRemoval?.()) return;
    counted.id = undefined;
    if (options.optimistic) update({ quantity: 1, isChanging: true, isRemoving: false });
    saveNew(1);
  }

  function remove() {
    if (counted.cancelRemoval) return;
    const { optimistic, undoWindowMs = UNDO_WINDOW_MS } = options;
    counted.isAddWaiting = false;
    update({ isRemoving: true });
    const takeOff = options.show?.(null);

    const end = (isRemoved: boolean) => {
      counted.cancelRemoval = undefined;
      if (isRemoved) counted.unsent = undefined;
      takeOff?.();
      setShown(latest => {
        // If it was added again in the meantime, the new quantity stays.
        if (latest.counted !== counted || !latest.isRemoving) return latest;
        if (!isRemoved || !optimistic) return { ...latest, isRemoving: false };
        return { ...latest, isRemoving: false, isChanging: false, quantity: null };
      });
      if (!isRemoved) options.onUndoRemove?.();
    };
    const send = async () => options.remove?.(counted.id);
    const sendInOrder = async () => end(await succeeds(saveInOrder(lines(), send)));

    let callOff = () => false;
    if (undoWindowMs > 0) callOff = saveUnlessUndone(lines(), sendInOrder, undoWindowMs);
    else succeeds(saveAfterPause(lines(), send, 0)).then(end);
    counted.cancelRemoval = () => {
      const isCancelled = callOff();
      if (isCancelled) end(false);
      return isCancelled;
    };
    options.onRemove?.(counted.cancelRemoval);
  }

  const changes = {
    increase: () => choose(steps.up(quantity ?? 0)),
    decrease: () => choose(steps.down(quantity ?? 0)),
    add,
    remove,
  };
  return { quantity, ...useStable(changes) };
}

type Changes = Record<'increase' | 'decrease' | 'add' | 'remove', () => void>;

/**
 * Returns the same four functions at every render, so that the buttons in long lists don't render
 * again.
 */
function useStable(changes: Changes) {
  const latest = useRef(changes);
  useEffect(() => {
    latest.current = changes;
  });
  const [stable] = useState<Changes>(() => ({
    increase: () => latest.current.increase(),
    decrease: () => latest.current.decrease(),
    add: () => latest.current.add(),
    remove: () => latest.current.remove(),
  }));
  return stable;
}

async function succeeds(saving: Saving) {
  try {
    return (await saving) !== false;
  } catch (error) {
    showFailure(error);
    return false;
  }
}
