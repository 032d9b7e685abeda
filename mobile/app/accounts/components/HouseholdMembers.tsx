import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { IconButton } from '../../components/buttons/IconButton';
import { ProfileImage } from '../../components/pictures/ProfileImage';
import { WARNING_RED } from '../../core/theme/colors';
import { LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { fullNameOf } from '../../core/user/nameOf';
import type { HouseholdMember } from '../catalog/householdCatalog';

export type MemberEdge = { node: HouseholdMember };

type Props = {
  users: { edges: readonly MemberEdge[] };
  /** Shows buttons that remove members, if there is more than one. */
  canEdit?: boolean;
  confirmRemoveUser?: (member: MemberEdge) => void;
  /** Opens a member's profile. Without it, the rows can't be pressed. */
  navToUserSocialProfile?: (userId: string) => void;
};

/** The list of people in a household. */
export const HouseholdMembers = ({
  users: { edges },
  canEdit,
  confirmRemoveUser,
  navToUserSocialProfile,
}: Props) => (
  <View>
    {edges.map(edge => {
      const { id, profilePictureUrl, profilePictureThumbUrl } = edge.node;
      return (
        <View key={id} style={styles.row}>
          <TouchableOpacity
            accessibilityRole={navToUserSocialProfile && 'button'}
            disabled={!navToUserSocialProfile}
            onPress={() => navToUserSocialProfile?.(id)}
            style={styles.member}
          >
            <ProfileImage
              profilePictureThumbUrl={profilePictureThumbUrl}
              profilePictureUrl={profilePictureUrl}
              style={styles.picture}
            />
            <Text style={styles.name}>{fullNameOf(edge.node)}</Text>
          </TouchableOpacity>
          {canEdit && edges.length > 1 && (
            <IconButton
              color={WARNING_RED}
              label={`Remove ${fullNameOf(edge.node)}`}
              name="minus-circle"
              onPress={() => confirmRemoveUser?.(edge)}
              size={22}
              style={styles.remove}
            />
          )}
        </View>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: { ...LINED_ROW, minHeight: 64 },
  member: { alignItems: 'center', flex: 1, flexDirection: 'row', paddingVertical: 12 },
  picture: { borderRadius: 20, height: 40, width: 40 },
  name: { ...TEXTS.name, ...FILLS_ROW, marginLeft: 14 },
  remove: { alignItems: 'flex-end', height: 44, justifyContent: 'center', width: 44 },
});
