/** Somebody goes from one household to another, and with them, or not, what they brought into the first. */
export type MemberMove = {
  userId: number;
  from: number;
  to: number;
  purchases: 'taken along' | 'left behind' | 'deleted';
};

const followers: ((move: MemberMove) => void)[] = [];

/** Runs inside the move's transaction, before an empty household is deleted. */
export const onMemberMove = (follow: (move: MemberMove) => void) => followers.push(follow);

export function followMemberMove(move: MemberMove) {
  for (const follow of followers) follow(move);
}
