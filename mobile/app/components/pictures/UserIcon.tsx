import { Image, type ImageStyle, type StyleProp, StyleSheet, View } from 'react-native';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { useUser } from '../../core/user/useUser';
import { Badge } from './Badge';
import { CustomImage } from './CustomImage';

type StoreConnections = {
  loading?: boolean;
  error?: unknown;
  usersStoreConnections?: {
    edges: readonly { node: { credentialsStatusForCurrentDevice?: string | null } }[];
  } | null;
};

type Props = {
  /** True for the current tab or choice. */
  focused?: boolean;
  style?: StyleProp<ImageStyle>;
  /** Marks the picture when a store needs the user's attention. */
  storeConnectionsError?: boolean;
  usersStoreConnectionsQuery?: StoreConnections;
};

const NOT_CONNECTED_ORANGE = '#FD8E1F';

export function getMarkColor(query?: StoreConnections) {
  if (!query || query.loading || query.error) return undefined;
  const statuses = query.usersStoreConnections?.edges.map(
    ({ node }) => node.credentialsStatusForCurrentDevice,
  );
  if (statuses?.some(status => status === 'Invalid' || status === 'Exception')) return WARNING_RED;
  return statuses?.includes('Not Connected') ? NOT_CONNECTED_ORANGE : undefined;
}

type PureProps = Props & { uri?: string | null };

export function UserIconPure({
  uri,
  focused,
  style,
  storeConnectionsError,
  usersStoreConnectionsQuery,
}: PureProps) {
  const markColor = storeConnectionsError && getMarkColor(usersStoreConnectionsQuery);
  return (
    <View>
      {uri ? (
        <CustomImage
          resizeMode="cover"
          source={{ uri }}
          style={[styles.picture, focused && styles.ring, style]}
        />
      ) : (
        <Image
          source={require('../../../assets/icons/profile.png')}
          style={[styles.picture, focused && styles.tinted, style]}
        />
      )}
      {markColor && (
        <Badge color={markColor} number="!" style={styles.mark} textStyle={styles.markText} />
      )}
    </View>
  );
}

/** The signed-in user's picture as an icon. */
export const UserIcon = (props: Props) => (
  <UserIconPure {...props} uri={useUser()?.profilePictureUrl} />
);

const styles = StyleSheet.create({
  picture: { borderRadius: 18, height: 36, width: 36 },
  ring: { borderColor: THEME_GREEN, borderWidth: 2 },
  tinted: { tintColor: THEME_GREEN },
  mark: {
    borderColor: 'white',
    borderRadius: 100,
    borderWidth: 1,
    minWidth: 17,
    paddingHorizontal: 0,
    right: -7,
    top: -3,
  },
  markText: { fontFamily: 'Lato-Black', fontSize: 11 },
});
