import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isNotFound } from '../../core/graphql/isNotFound';
import { saveAfterPause, saveInOrder, saveUnlessUndone } from '../../core/session/savesInOrder';
import { showFailure } from '../../core/toast/failures';
import { triggerHapticFeedback } from '../../platform/screen/haptics';
import { STEPS } from './useQuantity';
import { type QuantityData, useShownQuantity } from './useShownQuantity';

const PAUSE_AFTER_LAST_PRESS_MS = 800;
const UNDO_WINDOW_MS = 3000;

/**
 * A rejection is shown to the user; `false` means that the save failed and the user has been told
 * already.
 */
type Saving = Promise<unknown>;

type Options = QuantityData & {
  /**
   * The type of the record that contains the quantity, such as `PurchaseNode`, so that all changes
   * of a record are saved in order. What has no record of its own uses any other name.
   */
  entry: string;
  steps?: keyof typeof STEPS;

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

type Shown = ReturnType<typeof useShownQuantity>;

async function succeeds(saving: Saving) {
  try {
    return (await saving) !== false;
  } catch (error) {
    showFailure(error);
    return false;
  }
}

/** The things for which changes of this quantity are saved in order. */
const thingsOf = ({ counted }: Shown, { entry }: Options) => {
  const own = `${entry} for ${counted.of}`;
  return counted.id ? [own, `${entry}:${counted.id}`] : [own];
};

/** Returns the functions that save a chosen quantity, for an entry that exists and for a new one. */
function savingOf(shown: Shown, options: Options) {
  const { counted, isChanging, quantity, update } = shown;

  async function change(wanted: number, save: () => Saving, pauseMs: number) {
    if (!isChanging) counted.saved = quantity;
    counted.latestPress += 1;
    const press = counted.latestPress;
    const things = thingsOf(shown, options);
    const saving = pauseMs > 0 ? saveAfterPause(things, save, pauseMs) : saveInOrder(things, save);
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
  return { saveQuantity, saveNew };
}

/** Removes the entry as soon as that can no longer be undone. */
function removeUnlessUndone(shown: Shown, options: Options) {
  const { counted, update } = shown;
  const { optimistic, undoWindowMs = UNDO_WINDOW_MS } = options;
  counted.isAddWaiting = false;
  update({ isRemoving: true });
  const takeOff = options.show?.(null);

  const end = (isRemoved: boolean) => {
    counted.cancelRemoval = undefined;
    if (isRemoved) counted.unsent = undefined;
    takeOff?.();
    update(({ isRemoving }) => {
      // If it was added again in the meantime, the new quantity stays.
      const isGone = isRemoving && isRemoved && optimistic;
      return { isRemoving: false, ...(isGone && { isChanging: false, quantity: null }) };
    });
    if (!isRemoved) options.onUndoRemove?.();
  };
  // A new entry may get its id while its removal waits.
  const things = () => thingsOf(shown, options);
  const send = async () => {
    try {
      return await options.remove?.(counted.id);
    } catch (error) {
      // Another member, or another of the user's screens, was faster.
      if (!isNotFound(error)) throw error;
    }
  };
  const sendInOrder = async () => end(await succeeds(saveInOrder(things(), send)));

  let callOff = () => false;
  if (undoWindowMs > 0) callOff = saveUnlessUndone(things(), sendInOrder, undoWindowMs);
  else succeeds(saveAfterPause(things(), send, 0)).then(end);
  counted.cancelRemoval = () => {
    const isCancelled = callOff();
    if (isCancelled) end(false);
    return isCancelled;
  };
  options.onRemove?.(counted.cancelRemoval);
}

/**
 * Returns a quantity that the user changes with quick presses. It changes on screen at once, and is
 * saved after the last press or before signing out. If saving fails, the stored value is shown
 * again. Most callers render it with `QuantityPill`.
 */
export function useEntryQuantity(options: Options) {
  const held = useShownQuantity(options);
  const { counted, update } = held;
  const quantity = held.isRemoving && options.optimistic ? null : held.quantity;
  const shown = { ...held, quantity };
  const { saveQuantity, saveNew } = savingOf(shown, options);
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

  const choose = (wanted: number) => {
    triggerHapticFeedback();
    if (counted.cancelRemoval) return;
    update({ quantity: wanted, isChanging: !!options.save });
    options.onChange?.(wanted);
    if (counted.isAddWaiting) saveNew(wanted);
    else if (options.save) saveQuantity(wanted);
  };

  const changes = {
    increase: () => choose(steps.up(quantity ?? 0)),
    decrease: () => choose(steps.down(quantity ?? 0)),
    add: () => {
      // If a removal could be cancelled, the entry still exists.
      if (counted.cancelRemoval?.()) return;
      counted.id = undefined;
      if (options.optimistic) update({ quantity: 1, isChanging: true, isRemoving: false });
      saveNew(1);
    },
    remove: () => {
      if (!counted.cancelRemoval) removeUnlessUndone(shown, options);
    },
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
