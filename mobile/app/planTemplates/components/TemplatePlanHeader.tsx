import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { OptionsButton } from '../../components/buttons/HeaderButtons';
import { HeaderPill } from '../../components/buttons/HeaderPill';
import { IconButton } from '../../components/buttons/IconButton';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { Maybe } from '../../core/utils/maybe';

type BarProps = { children: ReactNode; disabled: boolean; onOptions: () => void };

const Bar = ({ children, disabled, onOptions }: BarProps) => (
  <SafeAreaView edges={['top']} style={styles.bar}>
    <IconButton
      label="Back"
      name="angle-left"
      onPress={NavigationService.goBack}
      size={38}
      style={styles.back}
    />
    {children}
    <OptionsButton disabled={disabled} label="Plan options" onPress={onOptions} />
  </SafeAreaView>
);

type PastProps = { completedAt?: Maybe<string>; isKnown: boolean; onOptions: () => void };

export const PastPlanHeader = ({ completedAt, isKnown, onOptions }: PastProps) => (
  <Bar disabled={!isKnown} onOptions={onOptions}>
    <Text accessibilityRole="header" style={styles.title}>
      {completedAt
        ? `FINISHED ON ${dayjs.utc(completedAt).format('MMMM Do').toUpperCase()}`
        : isKnown && 'PAST PLAN'}
    </Text>
  </Bar>
);

type Props = {
  isKnown: boolean;
  mark: { isKnown: boolean; isSaved: boolean; toggle: () => void };
  onShare: () => void;
  onOptions: () => void;
};

export const TemplatePlanHeader = ({ isKnown, mark, onShare, onOptions }: Props) => (
  <Bar disabled={!isKnown} onOptions={onOptions}>
    <HeaderPill disabled={!isKnown} icon="share" onPress={onShare} text="Share" />
    <HeaderPill
      disabled={!isKnown || !mark.isKnown}
      icon={mark.isSaved ? 'bookmark' : 'bookmark-o'}
      isOn={mark.isSaved}
      onPress={mark.toggle}
      text={mark.isSaved ? 'Saved' : 'Save'}
    />
  </Bar>
);

const styles = StyleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 45, paddingHorizontal: 10 },
  back: { flex: 1, justifyContent: 'center', minHeight: 40 },
  title: TEXTS.label,
});
