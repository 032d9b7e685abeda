import { one } from '../database/database.ts';

/** A user's move from one household to another. */
export type MemberMove = {
  userId: number;
  from: number;
  to: number;
  /** When they had joined the former household, unless they founded it. */
  joinedAt: string | null;
  /**
   * What happens to the purchases that they made. "left behind" leaves what they added since they
   * joined, and "parted" does, too, except for the orders from their stores. What they had brought
   * always follows them.
   */
  purchases: 'taken along' | 'left behind' | 'parted';
};

const followers: ((move: MemberMove) => void)[] = [];

/** The function runs inside the move's transaction, before an empty household is deleted. */
export const onMemberMove = (follow: (move: MemberMove) => void) => followers.push(follow);

/**
 * Whether the last member of a household joins another one. What the household shared then follows
 * them.
 */
export const isLastMemberJoining = ({ from, purchases }: MemberMove) =>
  purchases === 'taken along' && !one('SELECT 1 FROM users WHERE householdId = ?', from);

/**
 * The function runs when the last member of a household joins another one. Whatever doesn't follow
 * them is deleted with the household.
 */
export const onLastMemberJoining = (follow: (move: MemberMove) => void) =>
  onMemberMove(move => {
    if (isLastMemberJoining(move)) follow(move);
  });

export function followMemberMove(move: MemberMove) {
  for (const follow of followers) follow(move);
}
