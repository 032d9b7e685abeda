type Observer<Subject> = (subject: Subject) => (() => void) | undefined;

/**
 * A change that has consequences in features on higher floors: a recipe is edited, so the shopping
 * list has to follow. Each observer is called before the change. The function that it returns is
 * called after the change, in the same transaction.
 */
export function observableChange<Subject>() {
  const observers: Observer<Subject>[] = [];
  return {
    observe(observer: Observer<Subject>) {
      observers.push(observer);
    },
    make<Result>(subject: Subject, change: () => Result) {
      const callbacks = observers.map(observer => observer(subject));
      const result = change();
      for (const callback of callbacks) callback?.();
      return result;
    },
  };
}
