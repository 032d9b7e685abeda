import { Component } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { ThemeButton } from '../../components/common/ThemeButton';
import { ThemeSwitch } from '../../components/common/ThemeSwitch';
import { openOptionsModal } from '../../core/actions/modalActions';
import { updateUserSetting } from '../../core/actions/settingsActions';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import {
  type WithUpdateNotificationPreferencesMutation,
  withUpdateNotificationPreferencesMutation,
} from '../../core/user/withUpdateUser';
import { type WithUserQuery, withUserQuery } from '../../core/user/withUser';
import { dayHourFormat } from '../../core/utils/format';
import { DAYS_OF_WEEK } from '../../planTemplates/daysOfWeek';
import { DinnerTonightModal } from '../components/DinnerTonightModal';
import { SettingsPage } from '../components/SettingsPage';
import { SettingsRow } from '../components/SettingsRow';
import {
  type WithEnableNotifications,
  withEnableNotifications,
} from '../components/withEnableNotifications';
import {
  type WithScheduleMealPlanner,
  withScheduleMealPlanner,
} from '../components/withScheduleMealPlanner';
import { savePreferences } from '../savePreferences';

type Props = ScreenProps<'NotificationsSettingsContainer'> &
  WithUserQuery &
  WithUpdateNotificationPreferencesMutation &
  WithScheduleMealPlanner &
  WithEnableNotifications & {
    openOptionsModal: typeof openOptionsModal;
    updateUserSetting: typeof updateUserSetting;
  };

const SWITCHES = [
  'newPurchasesEmailEnabled',
  'expiringPurchasesEmailEnabled',
  'productUpdatesEmailEnabled',
  'onboardingTipsEmailEnabled',
  'newPurchasesEnabled',
  'expiringPurchases',
] as const;
type Switch = (typeof SWITCHES)[number];

type State = { changed: { [Name in Switch]?: boolean } };

const SectionTitle = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.sectionTitle}>
    {title}
  </Text>
);

export class NotificationsSettingsContainer extends Component<Props, State> {
  /** What the user has switched and the back end has not confirmed yet. */
  state: State = { changed: {} };

  private isSaving = false;

  private get preferences() {
    const { me } = this.props.userQuery.data ?? {};
    return me?.notificationpreferencesSet?.edges[0]?.node;
  }

  private isOn = (name: Switch) => this.state.changed[name] ?? this.preferences?.[name] ?? false;

  private toggleOption = (name: Switch) =>
    this.setState(
      ({ changed }) => ({ changed: { ...changed, [name]: !this.isOn(name) } }),
      this.save,
    );

  /** Sends one set after the other, so that the last one sent is the last one stored. */
  private save = async () => {
    if (this.isSaving) return;
    this.isSaving = true;
    try {
      for (let sent: State['changed'] | undefined; sent !== this.state.changed; ) {
        sent = this.state.changed;
        await savePreferences(() =>
          this.props.updateNotificationPreferencesMutation({
            dinnerNowWeekdays: [...(this.preferences?.dinnerNowWeekdays ?? [])],
            ...Object.fromEntries(SWITCHES.map(name => [name, this.isOn(name)])),
          }),
        );
      }
    } catch (error) {
      showFailure(error);
    }
    this.isSaving = false;
    this.setState({ changed: {} });
  };

  private renderSwitch(name: Switch, label: string, section: string) {
    return (
      <SettingsRow
        control={
          <ThemeSwitch
            name={`${label}, ${section}`}
            onValueChange={() => this.toggleOption(name)}
            value={this.isOn(name)}
          />
        }
        name={label}
      />
    );
  }

  private renderReminder() {
    const {
      mealPlannerNotificationsEnabled: isOn,
      scheduleMealPlanDayOfWeek: day,
      scheduleMealPlanHour: hour,
      navigation,
      onToggle,
    } = this.props;
    const name = 'Shopping Reminder';
    if (!isOn) {
      return (
        <SettingsRow
          control={<ThemeSwitch name={name} onValueChange={onToggle} value={false} />}
          name={name}
        />
      );
    }
    const schedule =
      typeof day === 'number' && hour && `${DAYS_OF_WEEK[day]} ${dayHourFormat(hour)}`;
    return (
      <SettingsRow
        name={name}
        onPress={() => navigation.navigate('MealPlannerReminderContainer')}
        value={schedule ? schedule.toUpperCase() : undefined}
        valueColor={THEME_GREEN}
      />
    );
  }

  private renderPrompt = () => (
    <View style={styles.prompt}>
      <Image
        accessible={false}
        source={require('../../../assets/images/push-notifications.png')}
        style={{ height: 130, width: 200 }}
      />
      <Text style={styles.promptText}>
        Turn on push notifications and never miss out again what to cook with the food you have.
      </Text>
      <ThemeButton
        onPress={this.props.onRequestNotifications}
        style={{ flexGrow: 0 }}
        text="Allow notifications"
      />
    </View>
  );

  render() {
    const { userQuery, notificationsEnabled } = this.props;
    const me = userQuery.data?.me;
    const asksToUpdatePantry = !!me?.userSetting?.updatePantryPromptEnabled;
    return (
      <SettingsPage isLoading={!me} title="Notifications">
        <SectionTitle title="E-mails" />
        <SettingsRow
          hideArrow
          name="Ideas For Dinner"
          onPress={() => this.props.openOptionsModal({ content: <DinnerTonightModal /> })}
          value="Edit Frequency"
          valueColor={THEME_GREEN}
        />
        {this.renderSwitch('newPurchasesEmailEnabled', 'New Purchases', 'E-mails')}
        {this.renderSwitch('expiringPurchasesEmailEnabled', 'Expiring Purchases', 'E-mails')}
        {this.renderSwitch('productUpdatesEmailEnabled', 'Product Updates', 'E-mails')}
        {this.renderSwitch('onboardingTipsEmailEnabled', 'Onboarding Tips', 'E-mails')}
        {notificationsEnabled ? (
          <>
            <SectionTitle title="Push Notifications" />
            {this.renderSwitch('newPurchasesEnabled', 'New Purchases', 'Push Notifications')}
            {this.renderSwitch('expiringPurchases', 'Expiring Purchases', 'Push Notifications')}
            {this.renderReminder()}
          </>
        ) : (
          this.renderPrompt()
        )}
        <SectionTitle title="Reminders" />
        <SettingsRow
          control={
            <ThemeSwitch
              name="Update Pantry"
              onValueChange={value =>
                this.props.updateUserSetting({ name: 'updatePantryPromptEnabled', value })
              }
              value={asksToUpdatePantry}
            />
          }
          name="Update Pantry"
        />
      </SettingsPage>
    );
  }
}

export default connect(null, { openOptionsModal, updateUserSetting })(
  withScheduleMealPlanner(
    withEnableNotifications(
      withUserQuery(withUpdateNotificationPreferencesMutation(NotificationsSettingsContainer)),
    ),
  ),
);

const styles = StyleSheet.create({
  sectionTitle: {
    color: '#333',
    fontFamily: 'Lato-Black',
    fontSize: 20,
    marginHorizontal: 20,
    marginTop: 25,
    paddingBottom: 4,
  },
  prompt: {
    alignItems: 'center',
    backgroundColor: '#F2FCF8',
    borderRadius: 16,
    margin: 20,
    marginBottom: 5,
    padding: 20,
  },
  promptText: {
    color: '#333',
    fontFamily: 'Lato',
    fontSize: 15,
    lineHeight: 22,
    marginVertical: 12,
    maxWidth: 320,
    textAlign: 'center',
  },
});
