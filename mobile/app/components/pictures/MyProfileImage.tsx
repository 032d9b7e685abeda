import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { useUserQuery } from '../../core/user/useUser';
import { Loading } from '../waiting/Loading';
import { CustomImage, type CustomImageProps } from './CustomImage';
import { DEFAULT_PROFILE_PICTURE, ProfilePlaceholder } from './ProfileImage';

type Props = Omit<CustomImageProps, 'source' | 'webSrc' | 'onError'>;

type PureProps = Props & { userQuery: ReturnType<typeof useUserQuery> };

export function MyProfileImagePure({ userQuery, ...picture }: PureProps) {
  const isUploading = useSelector(({ profile }: RootState) => profile.uploadingProfilePicture);
  const [failedAddress, setFailedAddress] = useState<string>();

  if (!userQuery.data && userQuery.loading) return <ProfilePlaceholder style={picture.style} />;
  if (isUploading) {
    return (
      <View style={[{ alignItems: 'center', justifyContent: 'center' }, picture.style as object]}>
        <Loading spinner />
      </View>
    );
  }
  const address = userQuery.data?.me?.profilePictureUrl;
  const uri = address && address !== failedAddress ? address : DEFAULT_PROFILE_PICTURE;
  return (
    <CustomImage
      resizeMode="cover"
      {...picture}
      onError={() => setFailedAddress(uri)}
      source={{ uri }}
    />
  );
}

/** The signed-in user's picture. */
export const MyProfileImage = (picture: Props) => (
  <MyProfileImagePure {...picture} userQuery={useUserQuery()} />
);
