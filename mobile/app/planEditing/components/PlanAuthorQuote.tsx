import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { PressableIfUseful } from '../../components/buttons/PressableIfUseful';
import { ProfileImage } from '../../components/pictures/ProfileImage';
import { EnterTextModal } from '../../components/sheets/EnterTextModal';
import { send } from '../../core/data/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { LINE_GRAY, TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import type { Maybe } from '../../core/utils/maybe';
import type { PlanNode } from '../../plans/catalog/planFields';
import { EDIT_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { PLAN_DESCRIPTION_LIMIT } from '../../plans/planValues';
import { refetchPlan } from '../../plans/refetchPlan';

type Author = {
  id: string;
  firstName?: Maybe<string>;
  lastName?: Maybe<string>;
  profilePictureUrl?: Maybe<string>;
  profilePictureThumbUrl?: Maybe<string>;
};

function editDescription(plan: PlanNode) {
  const save = async (description: string) => {
    const answer = await send(EDIT_PLAN_MUTATION, { planId: plan.id, description });
    if (answer) await refetchPlan(plan);
    return !!answer;
  };
  openSheet(
    <EnterTextModal
      limit={PLAN_DESCRIPTION_LIMIT}
      onSave={save}
      placeholder="Your note"
      text={plan.description ?? ''}
      title={plan.description ? 'Edit note' : 'Add note'}
    />,
  );
}

function AuthorRow({ author }: { author: Author }) {
  const { id, firstName, lastName, ...pictures } = author;
  const name = [firstName, lastName].filter(Boolean).join(' ');
  if (!name) return null;
  const hasPicture = pictures.profilePictureUrl || pictures.profilePictureThumbUrl;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() =>
        NavigationService.pushStack('SocialProfileContainer', { socialProfileUserId: id })
      }
      style={styles.author}
    >
      {!!hasPicture && <ProfileImage {...pictures} style={styles.face} />}
      <Text style={styles.name}>{hasPicture ? name : ` - ${name}`}</Text>
    </Pressable>
  );
}

type Props = {
  plan?: Maybe<PlanNode>;
  /** Lets the user edit the description. */
  isOwn?: boolean;
  pastPlan?: boolean;
};

/** Shows the author's description of a plan. */
export function PlanAuthorQuote({ plan, isOwn, pastPlan }: Props) {
  const canEdit = isOwn && !pastPlan;
  if (!plan || (!plan.description && !canEdit)) return null;
  const { description, currentState, copiedFrom, user } = plan;
  const quoted = (description && currentState !== 'TEMPLATE' && copiedFrom?.user) || user;
  return (
    <View style={styles.block}>
      <FontAwesome color={THEME_GREEN} name="quote-left" size={22} />
      <PressableIfUseful
        onPress={canEdit ? () => editDescription(plan) : undefined}
        style={!description && styles.prompt}
      >
        <Text style={description ? styles.description : styles.promptText}>
          {description || 'What is this plan about?'}
        </Text>
      </PressableIfUseful>
      {quoted && <AuthorRow author={quoted} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    backgroundColor: 'white',
    borderTopColor: LINE_GRAY,
    borderTopWidth: 5,
    gap: 12,
    padding: 20,
  },
  prompt: { borderColor: LINE_GRAY, borderRadius: 8, borderWidth: 1, padding: 14 },
  promptText: TEXTS.note,
  description: { color: TEXT_DARK, fontFamily: 'Lato-Italic', fontSize: 16, lineHeight: 23 },
  author: { alignItems: 'center', alignSelf: 'flex-start', flexDirection: 'row', gap: 10 },
  face: { borderRadius: 16, height: 32, width: 32 },
  name: TEXTS.label,
});
