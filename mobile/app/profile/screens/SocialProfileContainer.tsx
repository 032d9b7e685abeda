import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import {
  setProfileListRef,
  setProfileListYOffset,
} from '../../components/lists/ListScrollRegistry';
import { MyProfileImage } from '../../components/pictures/MyProfileImage';
import { ProfileImage } from '../../components/pictures/ProfileImage';
import { Gone } from '../../components/waiting/Gone';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { persistor } from '../../core/data/client';
import { isNotFound } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { whyUnread } from '../../core/toast/failures';
import { useSocialProfile, useUserQuery } from '../../core/user/useUser';
import type { Maybe } from '../../core/utils/maybe';
import { useInvoiceInfoPastMonth } from '../../invoices/catalog/useSpending';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { ProfileOptions } from '../components/ProfileOptions';
import { UserRecipes } from '../components/UserRecipes';

const SettingsButton = () => (
  <TouchableOpacity
    accessibilityLabel="Settings"
    accessibilityRole="button"
    hitSlop={10}
    onPress={() => NavigationService.navigate('UserSettingsContainer')}
  >
    <Image
      source={require('../../../assets/icons/settings.png')}
      style={{ height: 30, width: 30 }}
    />
  </TouchableOpacity>
);

type PersonProps = {
  person: {
    firstName?: Maybe<string>;
    lastName?: Maybe<string>;
    profileBio?: Maybe<string>;
    profilePictureUrl?: Maybe<string>;
  };
  /** Only for the user's own profile. */
  onEdit?: () => void;
};

const Person = ({ person, onEdit }: PersonProps) => (
  <View style={styles.person}>
    {onEdit ? (
      <TouchableOpacity
        accessibilityLabel="Edit Profile"
        accessibilityRole="button"
        activeOpacity={0.9}
        onPress={onEdit}
      >
        <MyProfileImage style={styles.picture} />
      </TouchableOpacity>
    ) : (
      <ProfileImage profilePictureUrl={person.profilePictureUrl} style={styles.picture} />
    )}
    <Text accessibilityRole="header" style={styles.name}>
      {person.firstName} {person.lastName}
    </Text>
    {!!person.profileBio && (
      <Text ellipsizeMode="tail" numberOfLines={3} style={styles.bio}>
        {person.profileBio}
      </Text>
    )}
  </View>
);

/** Shows the user's own profile with its links, or another user's profile with their recipes. */
export default function SocialProfileContainer({
  navigation,
  route,
}: ScreenProps<'SocialProfileContainer'>) {
  const personId = route.params?.socialProfileUserId;
  const userQuery = useUserQuery();
  const profileQuery = useSocialProfile(personId);
  const spending = useInvoiceInfoPastMonth();
  const me = userQuery.data?.me;
  const socialProfile = profileQuery.data?.socialProfile;
  // This is known without an answer, so the user's own profile and its link to the settings appear
  // at once.
  const isOwn = socialProfile?.isViewingOwnProfile ?? (!personId || personId === me?.id);
  const person = isOwn ? me : socialProfile;
  const isFirstScreen = navigation.getState().routes[0].key === route.key;

  const onRefetch = async () => {
    try {
      await Promise.all([userQuery.refetch(), spending.refetch()]);
      await persistor.persist();
    } catch (error) {
      logError(error);
    }
  };

  const onTryAgain = () =>
    Promise.all([userQuery.refetch(), profileQuery.refetch()]).catch(logError);

  return (
    <View style={styles.screen}>
      <SimpleHeader hideLeftIcon={isFirstScreen} right={isOwn && <SettingsButton />} />
      {person ? (
        <ScrollView
          onScroll={isFirstScreen ? setProfileListYOffset : undefined}
          ref={isFirstScreen ? setProfileListRef : undefined}
          refreshControl={<RefreshControl onRefresh={onRefetch} />}
          scrollEventThrottle={1}
          showsVerticalScrollIndicator={false}
        >
          <Person
            onEdit={isOwn ? () => navigation.navigate('EditProfileContainer') : undefined}
            person={person}
          />
          {isOwn ? (
            <ProfileOptions spending={spending} steps={me?.onboardingstepSet} />
          ) : (
            <UserRecipes user={person} />
          )}
        </ScrollView>
      ) : profileQuery.loading || userQuery.loading ? (
        <Loading />
      ) : isNotFound(profileQuery.error) ? (
        <Gone reason="This account is no longer there." />
      ) : (
        <TryAgain onPress={onTryAgain} reason={whyUnread(userQuery.error ?? profileQuery.error)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  person: { alignItems: 'center', paddingBottom: 25, paddingHorizontal: 30, paddingTop: 5 },
  picture: { borderRadius: 50, height: 100, width: 100 },
  name: { ...TEXTS.page, lineHeight: 28, marginTop: 15, maxWidth: '100%', textAlign: 'center' },
  bio: {
    ...TEXTS.note,
    lineHeight: 21,
    marginTop: 6,
    maxWidth: 420,
    textAlign: 'center',
    width: '100%',
  },
});
