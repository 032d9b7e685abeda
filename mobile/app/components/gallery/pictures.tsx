import { StyleSheet, Text, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';
import { CustomImage } from '../pictures/CustomImage';
import { FastImageWithLoading } from '../pictures/FastImageWithLoading';
import { GradientOverlay } from '../pictures/GradientOverlay';
import { ImageBackground } from '../pictures/ImageBackground';
import { ImageSlider } from '../pictures/ImageSlider';
import { MyProfileImagePure } from '../pictures/MyProfileImage';
import { ProfileImage } from '../pictures/ProfileImage';
import { TransparentImagePercent } from '../pictures/TransparentImagePercent';
import { UserIconPure } from '../pictures/UserIcon';
import { LoadingModal } from '../sheets/LoadingModal';
import { ErrorBoundary } from '../waiting/ErrorBoundary';
import { FadingPlaceholder } from '../waiting/FadingPlaceholder';
import type { GallerySection } from './gallerySection';
import { MISSING, picture, userQuery } from './samples';

const connections = (credentialsStatusForCurrentDevice: string) => ({
  usersStoreConnections: { edges: [{ node: { credentialsStatusForCurrentDevice } }] },
});

const Fails = () => {
  throw new Error('The gallery shows what a failing part leaves behind.');
};

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  picture: { borderRadius: 6, height: 80, width: 80 },
  wide: { borderRadius: 6, height: 140 },
  face: { borderRadius: 24, height: 48, width: 48 },
  caption: { bottom: 12, color: 'white', fontFamily: 'Lato-Bold', left: 12, position: 'absolute' },
  aboveBars: { bottom: 32 },
  overlay: { height: 140 },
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
            <ProfileImage dummyColor={THEME_GREEN} style={styles.face} />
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
            <UserIconPure />
            <UserIconPure focused />
            <UserIconPure
              focused
              uri={picture('bread')}
              usersStoreConnectionsQuery={connections('Exception')}
              storeConnectionsError
            />
            <UserIconPure
              storeConnectionsError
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
];
