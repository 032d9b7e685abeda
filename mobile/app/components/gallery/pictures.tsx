import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import type { CurrentUser } from '../../core/user/userCatalog';
import type { WithUserQuery } from '../../core/user/withUser';
import { BUCKET_URL } from '../../core/utils/images';
import { ConnectedStoreButtonPure } from '../common/ConnectedStoreButton';
import { CustomImage } from '../common/CustomImage';
import { ErrorBoundary } from '../common/ErrorBoundary';
import { Fab } from '../common/Fab';
import { FabArrow } from '../common/FabArrow';
import { FadingPlaceholder } from '../common/FadingPlaceholder';
import { FastImageWithLoading } from '../common/FastImageWithLoading';
import { GradientOverlay } from '../common/GradientOverlay';
import { HorizontalArrowScrollView } from '../common/HorizontalArrowScrollView';
import { ImageBackground } from '../common/ImageBackground';
import { ImageSlider } from '../common/ImageSlider';
import InfoBanner from '../common/InfoBanner';
import { IngredientItem } from '../common/IngredientItem';
import { LeftTitleHeader } from '../common/LeftTitleHeader';
import { LoadingModal } from '../common/LoadingModal';
import { MyProfileImagePure } from '../common/MyProfileImage';
import { ProfileImage } from '../common/ProfileImage';
import { SelectableListItem } from '../common/SelectableListItem';
import { SwipeableMenu } from '../common/SwipeableMenu';
import { TransparentImagePercent } from '../common/TransparentImagePercent';
import Typography from '../common/Typography';
import { UserIconPure } from '../common/UserIcon';
import type { GallerySection } from './KitGallery';

const picture = (name: string) => `${BUCKET_URL}assets/${name}.jpg`;
const MISSING = picture('missing');

const userQuery = (me?: Partial<CurrentUser>) =>
  ({ data: me && { me }, loading: !me }) as WithUserQuery['userQuery'];

const connections = (credentialsStatusForCurrentDevice: string) => ({
  usersStoreConnections: { edges: [{ node: { credentialsStatusForCurrentDevice } }] },
});

function Choosable({
  name,
  imageUrl,
  disabled,
}: Record<'name' | 'imageUrl', string> & { disabled?: boolean }) {
  const [selected, setSelected] = useState(!!disabled);
  return (
    <SelectableListItem
      disabled={disabled}
      imageUrl={imageUrl}
      item={name}
      name={name}
      onToggle={() => setSelected(!selected)}
      selected={selected}
    />
  );
}

function Ingredient({ name, ...marks }: { name: string; removeIcon?: boolean; addIcon?: boolean }) {
  const [available, setAvailable] = useState(false);
  return (
    <IngredientItem
      available={available}
      item={{ node: { name } }}
      onAdd={() => setAvailable(true)}
      {...marks}
    />
  );
}

const Fails = () => {
  throw new Error('The gallery shows what a failing part leaves behind.');
};

const navigation = { navigate: () => {} } as never;

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  picture: { borderRadius: 6, height: 80, width: 80 },
  wide: { borderRadius: 6, height: 140 },
  face: { borderRadius: 24, height: 48, width: 48 },
  caption: { bottom: 12, color: 'white', fontFamily: 'Lato-Bold', left: 12, position: 'absolute' },
  aboveBars: { bottom: 32 },
  overlay: { height: 140 },
  screen: { height: 230 },
  swiped: { color: TEXT_DARK, fontFamily: 'Lato', fontSize: 16, padding: 16 },
  chip: { backgroundColor: '#EAECF0', borderRadius: 20, height: 34, marginRight: 8, width: 120 },
  line: { borderRadius: 6, height: 14, width: 180 },
});

export const pictures: GallerySection[] = [
  {
    title: 'Pictures',
    pieces: [
      {
        name: 'CustomImage: from the web, cut to fit, failing, own',
        piece: (
          <View style={styles.row}>
            <CustomImage source={{ uri: picture('dairy') }} style={styles.picture} />
            <CustomImage
              resizeMode="cover"
              source={{ uri: picture('bread') }}
              style={styles.picture}
            />
            <CustomImage source={{ uri: MISSING }} style={styles.picture} />
            <CustomImage
              resizeMode="contain"
              source={require('../../../assets/icons/shop.png')}
              style={styles.picture}
            />
          </View>
        ),
      },
      {
        name: 'ImageBackground with GradientOverlay',
        piece: (
          <ImageBackground source={{ uri: picture('vegetables') }} style={styles.wide}>
            {GradientOverlay}
            <Text style={styles.caption}>Vegetables</Text>
          </ImageBackground>
        ),
      },
      {
        name: 'FastImageWithLoading',
        piece: (
          <FastImageWithLoading
            loadingSource={{ uri: picture('pasta') }}
            source={{ uri: picture('pasta') }}
            style={styles.wide}
          />
        ),
      },
      {
        name: 'ProfileImage: thumbnail, failing, tinted, unknown',
        piece: (
          <View style={styles.row}>
            <ProfileImage profilePictureThumbUrl={picture('snacks')} style={styles.face} />
            <ProfileImage
              profilePictureThumbUrl={MISSING}
              profilePictureUrl={picture('beverages')}
              style={styles.face}
            />
            <ProfileImage dummyColor="#11CD86" style={styles.face} />
            <ProfileImage placeholder style={styles.face} />
          </View>
        ),
      },
      {
        name: 'MyProfileImage: waiting, without a picture, with one',
        piece: (
          <View style={styles.row}>
            <MyProfileImagePure style={styles.face} userQuery={userQuery()} />
            <MyProfileImagePure style={styles.face} userQuery={userQuery({})} />
            <MyProfileImagePure
              style={styles.face}
              userQuery={userQuery({ profilePictureUrl: picture('meat') })}
            />
          </View>
        ),
      },
      {
        name: 'UserIcon: plain, current, a store that needs attention',
        piece: (
          <View style={styles.row}>
            <UserIconPure userQuery={userQuery({})} />
            <UserIconPure focused userQuery={userQuery({})} />
            <UserIconPure
              focused
              userQuery={userQuery({ profilePictureUrl: picture('bread') })}
              usersStoreConnectionsQuery={connections('Exception')}
              storeConnectionsError
            />
            <UserIconPure
              storeConnectionsError
              userQuery={userQuery({})}
              usersStoreConnectionsQuery={connections('Not Connected')}
            />
          </View>
        ),
      },
      {
        name: 'TransparentImagePercent: a quarter left',
        piece: (
          <TransparentImagePercent
            resizeMode="cover"
            source={{ uri: picture('dairy') }}
            style={styles.wide}
            visibleFraction={0.25}
          />
        ),
      },
      {
        name: 'ImageSlider',
        piece: (
          <ImageSlider
            height={180}
            imageUrls={[picture('pasta'), MISSING, picture('bread')]}
            renderContent={() => <Text style={[styles.caption, styles.aboveBars]}>Pasta</Text>}
            width={300}
          />
        ),
      },
      {
        name: 'without pictures',
        piece: <ImageSlider height={180} imageUrls={[]} width={300} />,
      },
      { name: 'FadingPlaceholder', piece: <FadingPlaceholder style={styles.line} /> },
      {
        name: 'LoadingModal',
        piece: (
          <View style={styles.overlay}>
            <LoadingModal text="COPYING RECIPE..." />
          </View>
        ),
      },
      {
        name: 'ErrorBoundary: leaves out what fails',
        piece: (
          <ErrorBoundary>
            <Fails />
          </ErrorBoundary>
        ),
      },
    ],
  },
  {
    title: 'Rows and prompts',
    pieces: [
      {
        name: 'SelectableListItem',
        piece: <Choosable imageUrl={picture('dairy')} name="Whole milk" />,
      },
      {
        name: 'long name, failing picture, disabled',
        piece: (
          <Choosable
            disabled
            imageUrl={MISSING}
            name="Organic stone-ground whole wheat sourdough bread with sunflower seeds"
          />
        ),
      },
      {
        name: 'SwipeableMenu',
        piece: (
          <SwipeableMenu>
            <Text style={styles.swiped}>Swipe me to the left</Text>
          </SwipeableMenu>
        ),
      },
      {
        name: 'one button',
        piece: (
          <SwipeableMenu moreButton>
            <Text style={styles.swiped}>Several items in one</Text>
          </SwipeableMenu>
        ),
      },
      {
        name: 'IngredientItem',
        piece: (
          <View>
            <Ingredient name="TOMATO" />
            <Ingredient addIcon name="olive oil" />
            <Ingredient name="extra virgin cold-pressed coconut oil" removeIcon />
          </View>
        ),
      },
      {
        name: 'HorizontalArrowScrollView',
        piece: (
          <HorizontalArrowScrollView>
            {['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h'].map(name => (
              <View key={name} style={styles.chip} />
            ))}
          </HorizontalArrowScrollView>
        ),
      },
      {
        name: 'Fab with its tooltip',
        piece: (
          <View style={styles.screen}>
            <Fab
              accessibilityLabel="Add"
              tooltipId="gallery"
              tooltipTutorialText="Try the new receipt scanner to import an entire receipt at once!"
            >
              <FontAwesome color="white" name="plus" size={24} />
            </Fab>
          </View>
        ),
      },
      {
        name: 'FabArrow',
        piece: (
          <View style={styles.overlay}>
            <FabArrow />
          </View>
        ),
      },
      {
        name: 'InfoBanner',
        piece: (
          <InfoBanner text="The prices come from the store and may differ on the day you shop there." />
        ),
      },
      {
        name: 'Typography',
        piece: (
          <View>
            {Object.entries({ ...Typography.titles, ...Typography.bodyTexts }).map(
              ([name, style]) => (
                <Text key={name} style={style}>
                  {name}
                </Text>
              ),
            )}
          </View>
        ),
      },
      { name: 'LeftTitleHeader', piece: <LeftTitleHeader title="Pantry" /> },
      { name: 'with a way back', piece: <LeftTitleHeader backButton noBorder title="Receipts" /> },
      {
        name: 'ConnectedStoreButton',
        piece: (
          <ConnectedStoreButtonPure
            connectStoreText="Connect your store and we fill your pantry with what you buy."
            connectStoreTextButton="Connect a store"
            navigation={navigation}
            userQuery={userQuery({})}
          />
        ),
      },
    ],
  },
];
