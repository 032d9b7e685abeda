import { Component } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { connect } from 'react-redux';
import { MyProfileImage } from '../../components/common/MyProfileImage';
import { openUploadImage } from '../../components/common/openPickers';
import { uploadProfilePicture } from '../../core/actions/profileActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import type { RootState } from '../../core/store/state';
import { TEXTS } from '../../core/theme/texts';
import { Refusal, showFailure } from '../../core/toast/failures';
import { updateUser } from '../../core/user/updateUser';
import { type WithUserQuery, withUserQuery } from '../../core/user/useUser';
import { FormField } from '../components/FormField';
import { SettingsPage } from '../components/SettingsPage';
import { LONGEST_TEXT } from '../credentials';
import { savePreference } from '../preferences';

const NO_TEXTS = { firstName: '', lastName: '', profileBio: '', phoneNumber: '' };
type Texts = typeof NO_TEXTS;
const FIELDS = Object.keys(NO_TEXTS) as (keyof Texts)[];

type Props = ScreenProps<'EditProfileContainer'> &
  WithUserQuery & {
    uploadingProfilePicture: boolean;
    uploadProfilePicture: typeof uploadProfilePicture;
  };

type State = Texts & { firstNameError: boolean; lastNameError: boolean };

const textsOf = (record?: { [Field in keyof Texts]: string | null } | null): Texts => ({
  firstName: record?.firstName ?? '',
  lastName: record?.lastName ?? '',
  profileBio: record?.profileBio ?? '',
  phoneNumber: record?.phoneNumber ?? '',
});

const isSame = (one: Texts, other: Texts) => FIELDS.every(field => one[field] === other[field]);

/** Returns `known` with the fields that differ between `before` and `after` taken from `after`. */
function withChanges(known: Texts, before: Texts, after: Texts): Texts {
  const changed = FIELDS.filter(field => before[field] !== after[field]);
  return { ...known, ...Object.fromEntries(changed.map(field => [field, after[field]])) };
}

/** Saves each field when the user leaves it, since the form has no button. */
export class EditProfileContainer extends Component<Props, State> {
  /** The texts that the back end has stored, as far as is known here. */
  private stored = textsOf(this.props.userQuery.data?.me);
  /**
   * The texts that are being saved, so that leaving the field and then the screen doesn't send them
   * twice.
   */
  private sent?: Texts;

  state: State = { ...this.stored, firstNameError: false, lastNameError: false };

  componentDidUpdate(previous: Props) {
    const { me } = this.props.userQuery.data ?? {};
    if (me && me !== previous.userQuery.data?.me) this.fill(textsOf(me), this.stored);
  }

  componentWillUnmount() {
    // On phones, leaving the screen doesn't trigger the field's blur event.
    this.onSave();
  }

  /** Fills in the stored texts, but keeps the fields that the user has edited since `before`. */
  private fill(stored: Texts, before: Texts) {
    this.stored = stored;
    this.setState(texts => withChanges(stored, before, texts));
  }

  private validateFields() {
    const firstNameError = !this.state.firstName.trim();
    const lastNameError = !this.state.lastName.trim();
    this.setState({ firstNameError, lastNameError });
    return !firstNameError && !lastNameError;
  }

  private onSave = async () => {
    const texts = textsOf(this.state);
    const before = this.sent ?? this.stored;
    if (isSame(texts, before) || !this.validateFields()) return;
    this.sent = texts;
    try {
      await savePreference(async user => {
        // The form may show texts from before an earlier change was saved.
        const known = user ? textsOf(user) : before;
        const answer = await updateUser(withChanges(known, before, texts));
        const { ok, message, result } = answer ?? {};
        if (ok === false || !result) throw new Refusal(message);
        this.fill(textsOf(result), texts);
      });
    } catch (error) {
      showFailure(error);
    }
    if (this.sent === texts) this.sent = undefined;
  };

  private onSelectImage = () =>
    openUploadImage({ onSelect: ({ url }) => this.props.uploadProfilePicture(url) });

  render() {
    const { navigation, userQuery, uploadingProfilePicture } = this.props;
    const { firstName, lastName, profileBio, phoneNumber } = this.state;
    const { me, socialNetwork } = userQuery.data ?? {};
    const email = me?.email ?? '';
    return (
      <SettingsPage backButtonText="Done" isLoading={!me} title="Edit Profile">
        <View style={styles.form}>
          <TouchableOpacity
            accessibilityRole="button"
            disabled={uploadingProfilePicture}
            onPress={this.onSelectImage}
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
            problem={this.state.firstNameError}
            name="FIRST NAME"
            onBlur={this.onSave}
            onChangeText={text => this.setState({ firstName: text, firstNameError: false })}
            returnKeyType="done"
            value={firstName}
          />
          <FormField
            autoComplete="family-name"
            maxLength={LONGEST_TEXT}
            problem={this.state.lastNameError}
            name="LAST NAME"
            onBlur={this.onSave}
            onChangeText={text => this.setState({ lastName: text, lastNameError: false })}
            returnKeyType="done"
            value={lastName}
          />
          <FormField
            autoComplete="tel"
            keyboardType="phone-pad"
            maxLength={LONGEST_TEXT}
            name="PHONE NUMBER"
            onBlur={this.onSave}
            onChangeText={text => this.setState({ phoneNumber: text })}
            value={phoneNumber}
          />
          <FormField
            blurOnSubmit
            limit={LONGEST_TEXT}
            multiline
            name="BIO"
            onBlur={this.onSave}
            onChangeText={text => this.setState({ profileBio: text })}
            style={{ height: 66 }}
            value={profileBio}
          />
        </View>
      </SettingsPage>
    );
  }
}

const stateToProps = ({ profile }: RootState) => ({
  uploadingProfilePicture: profile.uploadingProfilePicture,
});

export default connect(stateToProps, { uploadProfilePicture })(withUserQuery(EditProfileContainer));

const styles = StyleSheet.create({
  form: { paddingHorizontal: 20 },
  picture: { alignItems: 'center', alignSelf: 'center', marginTop: 10 },
  changePicture: { ...TEXTS.link, marginTop: 12 },
});
