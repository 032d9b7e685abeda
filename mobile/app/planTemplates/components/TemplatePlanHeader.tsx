import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { HeaderPill, SavePill } from '../../components/buttons/HeaderPill';
import { DetailHeader } from '../../components/headers/DetailHeader';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXTS } from '../../core/theme/texts';
import dayjs from '../../core/utils/dayjs';
import type { Maybe } from '../../core/utils/maybe';

type BarProps = { children?: ReactNode; disabled?: boolean; onOptions?: () => void };

const Bar = ({ children, disabled, onOptions }: BarProps) => (
  <SafeAreaView edges={['top']}>
    <DetailHeader
      goBack={NavigationService.goBack}
      optionsDisabled={disabled}
      onOptions={onOptions}
      optionsLabel="Plan options"
    >
      {children}
    </DetailHeader>
  </SafeAreaView>
);

/** For a plan that was deleted. */
export const GonePlanHeader = () => <Bar />;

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
    <SavePill disabled={!isKnown || !mark.isKnown} isSaved={mark.isSaved} onPress={mark.toggle} />
  </Bar>
);

const styles = StyleSheet.create({
  // In the middle of the screen, whatever stands beside it.
  title: {
    ...TEXTS.label,
    left: 0,
    pointerEvents: 'none',
    position: 'absolute',
    right: 0,
    textAlign: 'center',
  },
});
