import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getImage } from '../../core/utils/images';
import { FadingPlaceholder } from '../waiting/FadingPlaceholder';
import { CustomImage, type CustomImageProps } from './CustomImage';

export const DEFAULT_PROFILE_PICTURE = getImage('assets/profile.png');

type PictureProps = Omit<CustomImageProps, 'source' | 'webSrc' | 'onError'>;

type Props = PictureProps & {
  profilePictureUrl?: string | null;
  /** Used first. */
  profilePictureThumbUrl?: string | null;
  /** The colour of the default picture. */
  dummyColor?: string;
  /** Shows that the picture's owner is still unknown. */
  placeholder?: boolean;
};

/** A pulsing circle that is shown until the picture has loaded. */
export function ProfilePlaceholder({ style }: Pick<PictureProps, 'style'>) {
  const { width = 100, height = 100 } = StyleSheet.flatten(style) ?? {};
  const borderRadius = typeof height === 'number' ? height / 2 : 50;
  return <FadingPlaceholder style={[style as object, { width, height, borderRadius }]} />;
}

function FirstThatLoads({
  profilePictureUrl,
  profilePictureThumbUrl,
  dummyColor,
  placeholder,
  ...picture
}: Props) {
  const [failures, setFailures] = useState(0);
  const candidates = [profilePictureUrl, DEFAULT_PROFILE_PICTURE];
  // A picture that failed isn't loaded a second time under the same address.
  const hasOwnThumb = profilePictureThumbUrl && profilePictureThumbUrl !== profilePictureUrl;
  if (hasOwnThumb) candidates.unshift(profilePictureThumbUrl);
  else if (!profilePictureUrl) candidates.shift();

  const uri = candidates[Math.min(failures, candidates.length - 1)];
  if (!uri || placeholder) return <ProfilePlaceholder style={picture.style} />;
  return (
    <CustomImage
      resizeMode="cover"
      tintColor={uri === DEFAULT_PROFILE_PICTURE ? dummyColor : undefined}
      {...picture}
      onError={() => setFailures(failures + 1)}
      source={{ uri }}
    />
  );
}

/** A user's picture: the thumbnail, or else the full picture, or else the default one. */
export const ProfileImage = memo((props: Props) => (
  <FirstThatLoads key={`${props.profilePictureThumbUrl} ${props.profilePictureUrl}`} {...props} />
));
