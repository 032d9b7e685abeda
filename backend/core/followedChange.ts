type Follower<Subject> = (subject: Subject) => (() => void) | undefined;

/**
 * A change that has consequences in features on higher floors: a recipe is edited, so the shopping
 * list has to follow. Each follower is called before the change. What it returns is called after it,
 * in the same transaction.
 */
export function followedChange<Subject>() {
  const followers: Follower<Subject>[] = [];
  return {
    follow(follower: Follower<Subject>) {
      followers.push(follower);
    },
    make<Result>(subject: Subject, change: () => Result) {
      const consequences = followers.map(follower => follower(subject));
      const result = change();
      for (const follow of consequences) follow?.();
      return result;
    },
  };
}
