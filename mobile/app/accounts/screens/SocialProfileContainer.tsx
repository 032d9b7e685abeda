/*
 * Draws a person's profile: the user's own with its options and settings button, or somebody
 * else's with rows of their recipes. The wrappers at the end run the queries and hand their
 * results down as props, and render decides from them whether to show the profile, a loading sign
 * or a retry. For the own profile the name comes from the user query and the biography from the
 * social profile, so both have to be there. Pulling the page down fetches the user and the month's
 * receipts again and then persists the cache.
 */
import { Component } from 'react';
import { Image, ScrollView, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { connect } from 'react-redux';
import {
  setProfileListRef,
  setProfileListYOffset,
} from '../../components/common/ListScrollRegistry';
import Loading from '../../components/common/Loading';
import { MyProfileImage } from '../../components/common/MyProfileImage';
import { ProfileImage } from '../../components/common/ProfileImage';
import SimpleHeader from '../../components/common/SimpleHeader';
import { TryAgain } from '../../components/common/TryAgain';
import { startOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { persistor } from '../../core/graphql/client';
import { logError } from '../../core/logging/log';
import { isBuilt } from '../../core/navigation/builtScreens';
import { NavigationService } from '../../core/navigation/navigationService';
import type { RouteName, ScreenProps } from '../../core/navigation/routeParams';
import { ONBOARDING_STEPS } from '../../core/onboarding/onboardingSteps';
import { THEME_GREEN } from '../../core/theme/colors';
import { MAX_MOBILE_WIDTH } from '../../core/theme/constants';
import {
  type WithSocialProfileQuery,
  type WithUserQuery,
  withSocialProfileQuery,
  withUserQuery,
} from '../../core/user/withUser';
import { inDollars } from '../../core/utils/format';
import { ONBOARDING_CHECKLIST_ITEMS } from '../../onboarding/checklistItems';
import { RefreshControl } from '../../platform/RefreshControl';
import { ImportedRecipeRowContainer } from '../../recipeSearch/components/ImportedRecipeRowContainer';
import {
  type PressedRecipe,
  RecipeRowContainer,
} from '../../recipeSearch/components/RecipeRowContainer';
import {
  type WithRecipeCollectionsMetaQuery,
  withRecipeCollectionsMetaQuery,
} from '../../recipes/catalog/withRecipeCollections';
import { openMyRecipes } from '../../recipes/openMyRecipes';
import {
  type StoreConnectionsQuery,
  type WithInvoiceInfoPastMonthQuery,
  type WithStoreConnections,
  withInvoiceInfoPastMonthQuery,
  withStoreConnections,
} from '../../retailers/catalog/withStoreConnections';
import { type Option, SettingsOption } from '../components/SettingsOption';

type Props = ScreenProps<'SocialProfileContainer'> &
  WithUserQuery &
  WithSocialProfileQuery &
  WithStoreConnections &
  WithInvoiceInfoPastMonthQuery &
  WithRecipeCollectionsMetaQuery & { startOnboardingStep: typeof startOnboardingStep };

/**
 * The two lists don't cover every possible status: one found in neither counts as not connected.
 */
const NEEDS_USER = ['Invalid', 'Exception'];
const IN_USE = ['Verified', 'Checking', 'Unknown'];

/**
 * Sums up all store connections in the few option fields that depend on them. The caller spreads
 * the result over the fixed fields of the "Stores" option.
 */
function describeConnections({
  usersStoreConnections,
  loading,
}: StoreConnectionsQuery): Partial<Option> {
  // Loading shows only while there is nothing else to show. During a refetch the connections
  // already known stay visible.
  if (!usersStoreConnections && loading) return { loading };
  // A missing status becomes an empty text, which is in neither list and so isn't counted.
  const statuses =
    usersStoreConnections?.edges.map(({ node }) => node.credentialsStatusForCurrentDevice ?? '') ??
    [];
  // One store in trouble outweighs all working ones: 'Verified' and 'Invalid' together give the
  // error. 'Verified', 'Checking' and an empty status give "2 connected".
  if (statuses.some(status => NEEDS_USER.includes(status))) {
    return { buttonName: 'Error Update Required', buttonError: true };
  }
  const connected = statuses.filter(status => IN_USE.includes(status)).length;
  if (connected > 0) return { buttonName: `${connected} connected` };
  return { buttonName: 'Link Account', buttonSuccess: true };
}

export class SocialProfileContainer extends Component<Props> {
  /**
   * An arrow function, as it is handed over as onPress and would otherwise lose this.
   */
  private openStores = () =>
    this.props.startOnboardingStep(ONBOARDING_STEPS.STORES_REQUESTED, { cameFromProfile: true });

  private onRefetch = async () => {
    try {
      const { userQuery, invoiceInfoPastMonthQuery } = this.props;
      // Both requests start at once. If either fails, Promise.all rejects, nothing is persisted
      // and the error is only logged.
      await Promise.all([userQuery.refetch(), invoiceInfoPastMonthQuery.refetch()]);
      // Has to wait for both answers, or the persisted cache could miss the fresh data.
      await persistor.persist();
    } catch (error) {
      logError(error);
    }
  };

  private navToRecipeDetail = (pressed: PressedRecipe) => {
    // The recipe and its measures go to the next screen, while the title and the positions serve
    // only the analytics event.
    const { recipe, measures, rowTitle, rowPosition, recipePosition } = pressed;
    this.props.navigation.push('RecipeContainer', { recipe, measures });
    track('SELECTED_RECIPE', {
      screen: 'SocialProfileContainer',
      row_title: rowTitle,
      row_position: rowPosition,
      recipe_position: recipePosition,
      recipe_id: recipe.id,
    });
  };

  private renderChecklistProgress() {
    const steps = this.props.userQuery.data?.me?.onboardingstepSet?.edges ?? [];
    // The user may have onboarding steps that aren't part of the checklist. Counting them would
    // distort the progress.
    const items = steps.filter(({ node }) => node.step in ONBOARDING_CHECKLIST_ITEMS);
    const completed = items.filter(({ node }) => node.completed).length;
    // With no steps the bar stays empty instead of dividing by zero. Two of three completed give
    // 66.67 percent: the bar uses the exact width, and the accessibility value is rounded to 67.
    const percent = items.length > 0 ? (100 * completed) / items.length : 0;
    return (
      <View style={styles.progress}>
        <Text style={styles.progressText}>Quick tips to get the most out of your groceries</Text>
        <View
          accessibilityValue={{ min: 0, max: 100, now: Math.round(percent) }}
          accessible
          role="progressbar"
          style={styles.track}
        >
          <View style={[styles.fill, { width: `${percent}%` }]} testID="checklist-progress" />
        </View>
      </View>
    );
  }

  /**
   * Builds the rows of the own profile in display order. A row's buttonName is left undefined when
   * there is no figure worth showing, such as no spending or no saved recipes.
   */
  private getOptions() {
    const { data, invoiceInfoPastMonthQuery, recipeCollectionsMetaQuery, navigation } = this.props;
    const spent = invoiceInfoPastMonthQuery.data?.invoiceInfoPastMonth?.totalCost;
    // Both conditions are needed: a collection the user happened to name "All Saves" isn't the
    // default one, and there may be other default collections.
    const allSaves = recipeCollectionsMetaQuery.householdRecipeCollections?.edges.find(
      ({ node }) => node.isDefault && node.name === 'All Saves',
    )?.node;
    // screenName is there for the filter at the end. Where a row has its own onPress, that handler
    // decides where a press leads.
    const options: (Option & { screenName: RouteName })[] = [
      {
        name: 'Stores',
        icon: '🛒',
        iconName: 'shopping_trolley',
        screenName: 'StoreListContainer',
        onPress: this.openStores,
        ...describeConnections(data),
      },
      {
        name: 'Receipts',
        icon: '🧾',
        iconName: 'receipt',
        screenName: 'InvoiceListContainer',
        loading: invoiceInfoPastMonthQuery.loading,
        buttonName: spent ? `${inDollars(spent)} last 30 days` : undefined,
      },
      {
        name: 'My Recipes',
        icon: '🥘',
        iconName: 'shallow_pan_of_food',
        screenName: 'RecipeSearchContainer',
        onPress: openMyRecipes,
        buttonName: allSaves?.recipeCount ? `${allSaves.recipeCount} saved` : undefined,
      },
      {
        name: 'How To Use Larderix',
        icon: '💡',
        iconName: 'bulb',
        screenName: 'OnboardingChecklist',
        onPress: () => navigation.navigate('OnboardingChecklist', { hideTabNav: true }),
        extraContent: this.renderChecklistProgress(),
      },
    ];
    // Drops rows whose screen isn't built, so an option never leads nowhere.
    return options.filter(({ screenName }) => isBuilt(screenName));
  }

  private renderUserRecipes({ id, firstName }: { id: string; firstName?: string | null }) {
    // Shared by all four rows. Their index is the position on the page, so a row added or moved
    // needs the others renumbered.
    const row = { viewingUserId: id, navToRecipeDetail: this.navToRecipeDetail };
    // A social network may have kept the name for itself.
    const title = firstName ? `${firstName}'s Recipes` : 'Recipes';
    return (
      <>
        <RecipeRowContainer {...row} index={0} setType="created" title={title} />
        <ImportedRecipeRowContainer {...row} index={1} />
        <RecipeRowContainer {...row} index={2} setType="favorites" title="Saved Recipes" />
        <RecipeRowContainer {...row} index={3} setType="cooked" title="Cooked Recipes" />
      </>
    );
  }

  /**
   * Goes through NavigationService, unlike the edit button below, which uses the screen's own
   * navigation prop.
   */
  private renderSettingsButton = () => (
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

  render() {
    const { userQuery, socialProfile, loading, refetchSocialProfile } = this.props;
    const { navigation, route } = this.props;
    const me = userQuery.data?.me;
    const isOwn = socialProfile?.isViewingOwnProfile;
    // The own name is taken from the user query. If the social profile arrives first, person is
    // still undefined, and the loading sign stays because socialProfile is set. The retry shows
    // only when nothing is loading and there is no social profile.
    const person = isOwn ? me : socialProfile;
    // The same screen can be opened again further up the stack, for another person. Only the one
    // at the bottom hides the back arrow and registers its list in the scroll registry.
    const isFirstScreen = navigation.getState().routes[0].key === route.key;
    return (
      <View style={styles.screen}>
        <SimpleHeader hideLeftIcon={isFirstScreen} right={isOwn && this.renderSettingsButton()} />
        {socialProfile && person ? (
          <ScrollView
            onScroll={setProfileListYOffset}
            ref={isFirstScreen ? setProfileListRef : undefined}
            refreshControl={<RefreshControl onRefresh={this.onRefetch} refreshing={false} />}
            scrollEventThrottle={1}
            showsVerticalScrollIndicator={false}
          >
            <View style={styles.person}>
              {isOwn ? (
                <TouchableOpacity
                  accessibilityLabel="Edit Profile"
                  accessibilityRole="button"
                  activeOpacity={0.9}
                  onPress={() => navigation.navigate('EditProfileContainer')}
                >
                  <MyProfileImage style={styles.picture} />
                </TouchableOpacity>
              ) : (
                <ProfileImage
                  profilePictureUrl={socialProfile.profilePictureUrl}
                  style={styles.picture}
                />
              )}
              <Text accessibilityRole="header" style={styles.name}>
                {person.firstName} {person.lastName}
              </Text>
              {!!socialProfile.profileBio && (
                <Text ellipsizeMode="tail" numberOfLines={3} style={styles.bio}>
                  {socialProfile.profileBio}
                </Text>
              )}
            </View>
            {isOwn ? (
              <View style={styles.options}>
                {this.getOptions().map(option => (
                  <SettingsOption key={option.name} option={option} />
                ))}
              </View>
            ) : (
              this.renderUserRecipes(socialProfile)
            )}
          </ScrollView>
        ) : loading || socialProfile ? (
          <Loading />
        ) : (
          <TryAgain onPress={refetchSocialProfile} />
        )}
      </View>
    );
  }
}

/**
 * The null means that no store state is read: connect only binds startOnboardingStep to dispatch.
 * Each wrapper passes its props on to the next, so the class at the centre receives the results of
 * them all.
 */
const WithData = connect(null, { startOnboardingStep })(
  withUserQuery(
    withSocialProfileQuery(
      withStoreConnections(
        withInvoiceInfoPastMonthQuery(withRecipeCollectionsMetaQuery(SocialProfileContainer)),
      ),
    ),
  ),
);

/**
 * Turns the route's parameter into the prop socialProfileUserId. Without parameters it is
 * undefined.
 */
export default (screen: ScreenProps<'SocialProfileContainer'>) => (
  <WithData {...screen} socialProfileUserId={screen.route.params?.socialProfileUserId} />
);

/**
 * The picture's radius is half its size, which makes it a circle. The progress track clips its
 * fill, so the bar keeps rounded ends at any width.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  person: { alignItems: 'center', paddingBottom: 25, paddingHorizontal: 30, paddingTop: 5 },
  picture: { borderRadius: 50, height: 100, width: 100 },
  name: {
    color: '#333',
    fontFamily: 'Lato-Black',
    fontSize: 22,
    lineHeight: 28,
    marginTop: 15,
    maxWidth: '100%',
    textAlign: 'center',
  },
  bio: {
    color: '#667085',
    fontFamily: 'Lato',
    fontSize: 15,
    lineHeight: 21,
    marginTop: 6,
    maxWidth: 420,
    textAlign: 'center',
    width: '100%',
  },
  options: { alignSelf: 'center', maxWidth: MAX_MOBILE_WIDTH, width: '100%' },
  progress: { marginTop: 6, paddingLeft: 38 },
  progressText: { color: '#667085', fontFamily: 'Lato', fontSize: 13, lineHeight: 18 },
  track: {
    backgroundColor: '#CFF5E7',
    borderRadius: 3,
    height: 5,
    marginTop: 8,
    overflow: 'hidden',
  },
  fill: { backgroundColor: THEME_GREEN, borderRadius: 3, height: 5 },
});
