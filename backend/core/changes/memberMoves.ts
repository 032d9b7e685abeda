/**
 * A user's move from one household to another, and what happens to the purchases that they made.
 */
export type MemberMove = {
  userId: number;
  from: number;
  to: number;
  purchases: 'taken along' | 'left behind' | 'deleted';
};

const followers: ((move: MemberMove) => void)[] = [];

/** The function runs inside the move's transaction, before an empty household is deleted. */
export const onMemberMove = (follow: (move: MemberMove) => void) => followers.push(follow);

export function followMemberMove(move: MemberMove) {
  for (const follow of followers) follow(move);
}
