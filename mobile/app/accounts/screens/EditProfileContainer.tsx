/*
 * Shows the user's profile for editing. Names, phone number and bio are edited in place: each
 * keystroke goes to the change function of useProfileTexts, and leaving a field calls save, so
 * there is no separate save button. E-mail and password are only buttons here that open their own
 * screens. The picture takes another path, from the picker through a Redux action.
 */
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { openUploadImage } from '../../components/pickers/openPickers';
import { MyProfileImage } from '../../components/pictures/MyProfileImage';
import { uploadProfilePicture } from '../../core/actions/profileActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { TEXTS } from '../../core/theme/texts';
import { useUserQuery } from '../../core/user/useUser';
import { FormField } from '../components/FormField';
import { SettingsPage } from '../components/SettingsPage';
import { LONGEST_TEXT } from '../credentials';
import { useProfileTexts } from '../useProfileTexts';

export default function EditProfileContainer({ navigation }: ScreenProps<'EditProfileContainer'>) {
  // Both values are undefined until the query has data, and the page counts as loading until `me`
  // is there. A user with a socialNetwork gets no password row. The asterisks in that row are a
  // fixed text and say nothing about the real length.
  const { me, socialNetwork } = useUserQuery().data ?? {};
  // The hook holds the texts and does the saving. Here `missing` is read only for the first and
  // last name, so an empty phone number or bio is not marked.
  const { texts, change, save, missing } = useProfileTexts();
  // This flag lives in the store rather than in the screen, so the picture button is still
  // disabled if the user leaves and returns during an upload.
  const isUploading = useSelector(({ profile }: RootState) => profile.uploadingProfilePicture);
  const dispatch = useDispatch();
  // EditEmailContainer compares its input with this address to tell whether anything changed.
  const email = me?.email ?? '';

  // The picker only supplies a URL; the upload starts when the action is dispatched.
  const choosePicture = () =>
    openUploadImage({ onSelect: ({ url }) => dispatch(uploadProfilePicture(url)) });

  return (
    <SettingsPage backButtonText="Done" isLoading={!me} title="Edit Profile">
      <View style={styles.form}>
        <TouchableOpacity
          accessibilityRole="button"
          disabled={isUploading}
          onPress={choosePicture}
          style={styles.picture}
        >
          <MyProfileImage style={{ borderRadius: 50, height: 100, width: 100 }} />
          <Text style={styles.changePicture}>Change Profile Picture</Text>
        </TouchableOpacity>
        <FormField
          button
          name="E-MAIL"
          onPress={() => navigation.navigate('EditEmailContainer', { email })}
          value={email}
        />
        {!socialNetwork && (
          <FormField
            button
            name="PASSWORD"
            onPress={() => navigation.navigate('ChangePasswordContainer')}
            value="********"
          />
        )}
        <FormField
          autoComplete="given-name"
          maxLength={LONGEST_TEXT}
          name="FIRST NAME"
          onBlur={save}
          onChangeText={firstName => change({ firstName })}
          problem={missing?.firstName}
          returnKeyType="done"
          value={texts.firstName}
        />
        <FormField
          autoComplete="family-name"
          maxLength={LONGEST_TEXT}
          name="LAST NAME"
          onBlur={save}
          onChangeText={lastName => change({ lastName })}
          problem={missing?.lastName}
          returnKeyType="done"
          value={texts.lastName}
        />
        <FormField
          autoComplete="tel"
          keyboardType="phone-pad"
          maxLength={LONGEST_TEXT}
          name="PHONE NUMBER"
          onBlur={save}
          onChangeText={phoneNumber => change({ phoneNumber })}
          value={texts.phoneNumber}
        />
        <FormField
          blurOnSubmit
          limit={LONGEST_TEXT}
          multiline
          name="BIO"
          onBlur={save}
          onChangeText={profileBio => change({ profileBio })}
          style={{ minHeight: 66 }}
          value={texts.profileBio}
        />
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  form: { paddingHorizontal: 20 },
  picture: { alignItems: 'center', alignSelf: 'center', marginTop: 10 },
  changePicture: { ...TEXTS.link, marginTop: 12 },
});
