import { acceptedFields } from '../core/changes/changeTimes.ts';
import { isForFormerHousehold } from '../core/changes/timeOfChange.ts';
import { changeRow, one, withoutNulls } from '../core/database/database.ts';
import type { Context, Household } from '../core/graphql/context.ts';
import { defineResolvers } from '../core/graphql/resolvers.ts';
import { invitationGuesses } from '../core/limits/guesses.ts';
import { MOVED_SINCE, notOk, refuse } from '../core/refusals/errors.ts';
import { userById } from './accounts.ts';
import {
  householdByInvitation,
  householdByInviteCode,
  joinHousehold,
  leaveHousehold,
  membersOf,
  removeMember,
} from './households.ts';

/** Users of other households only see who lives there; the other fields are empty for them. */
function visibleTo({ user }: Context, household: Household) {
  if (user?.householdId === household.id) return household;
  const { id, invitationId, name, adminId } = household;
  return { id, invitationId, name, adminId };
}

/** Both a household's code and the id that devices know open it, so wrong ones are limited. */
function invitedBy(context: Context, find: () => Household | undefined) {
  invitationGuesses.count(context);
  const household = find();
  // The last member may have left just now.
  if (!household || membersOf(household.id).length === 0) return undefined;
  invitationGuesses.wasRight(context);
  return household;
}

/** The household may still exist, but all its invitations end when a member leaves it. */
const INVITATION_ENDED = 'This invitation isn’t valid any more. Please ask for a new one.';

/** Returns the member, or why the user can't remove them. */
function memberToRemove(context: Context, userId: string) {
  const household = context.requireHousehold();
  const member = userById(Number(userId));
  if (household.adminId !== context.user?.id) return 'Only the admin can remove members';
  return member?.householdId === household.id ? member : 'Not a member of your household';
}

const renewed = (context: Context) => {
  context.renewUser();
  return { household: context.requireHousehold() };
};

export const householdResolvers = defineResolvers({
  Query: {
    household(_, { id }, context) {
      const own = context.requireHousehold();
      const isOwn = Number(id) === own.invitationId;
      const household = isOwn ? own : invitedBy(context, () => householdByInvitation(id));
      return household ? visibleTo(context, household) : refuse(INVITATION_ENDED, 'NOT_FOUND');
    },
  },
  Mutation: {
    checkHouseholdInviteCodeMutation(_, { inviteCode }, context) {
      context.requireUser();
      const household = invitedBy(context, () => householdByInviteCode(inviteCode));
      return household
        ? { ok: true, household: visibleTo(context, household) }
        : notOk('The code does not match a household');
    },
    addUserToHouseholdMutation(_, { householdId }, context) {
      const user = context.requireUser();
      const household = invitedBy(context, () => householdByInvitation(householdId));
      if (!household) return { message: INVITATION_ENDED };
      joinHousehold(user, household.id);
      return renewed(context);
    },
    removeUserFromHousehold(_, { userId }, context) {
      const member = memberToRemove(context, userId);
      if (typeof member === 'string') return { message: member };
      removeMember(member);
      return renewed(context);
    },
    leaveHouseholdMutation(_, __, context) {
      leaveHousehold(context.requireUser());
      return renewed(context);
    },

    updateHouseholdMutation(_, { adultCount, childCount, substitutionLevel }, context) {
      const { id } = context.requireHousehold();
      if (substitutionLevel != null && (substitutionLevel < 1 || substitutionLevel > 5)) {
        refuse('The substitution level must be between 1 and 5');
      }
      if ((adultCount ?? 0) < 0 || (childCount ?? 0) < 0) {
        refuse('The number of people can’t be negative');
      }
      const { changeTime } = context;
      if (isForFormerHousehold(context.requireUser(), changeTime)) refuse(MOVED_SINCE);
      const changes = withoutNulls({ adultCount, childCount, substitutionLevel });
      changeRow('households', id, acceptedFields('households', id, changes, changeTime));
    },
    setPreferredStore(_, { storeId }, context) {
      const { id } = context.requireHousehold();
      const store = one<{ id: number }>`SELECT id FROM stores WHERE id = ${storeId}`;
      if (!store) return refuse('This store is not available');
      changeRow('households', id, { preferredStoreId: store.id });
    },
  },
});
