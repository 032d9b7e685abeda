import { StyleSheet, Text, View } from 'react-native';
import { openPassingModal } from '../../core/sheets';
import { FAINT_GRAY, TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { OptionsButton } from '../buttons/HeaderButtons';
import { IconButton } from '../buttons/IconButton';
import { SimpleHeader } from '../headers/SimpleHeader';
import type { ModalOption } from '../sheets/OptionsModal';
import { WebViewModalOptions } from './WebViewModalOptions';

type ArrowProps = { name: 'arrow-left' | 'arrow-right'; isPossible: boolean; onPress: () => void };

const Arrow = ({ name, isPossible, onPress }: ArrowProps) => (
  <IconButton
    aria-disabled={!isPossible}
    color={isPossible ? TEXT_DARK : FAINT_GRAY}
    hitSlop={12}
    label={name === 'arrow-left' ? 'Previous page' : 'Next page'}
    name={name}
    onPress={onPress}
    size={18}
  />
);

type Props = {
  url: string;
  rootDomain?: string;
  canGoBack: boolean;
  canGoForward: boolean;
  goBackPage: () => void;
  goForwardPage: () => void;
  additionalOptions?: ModalOption[];
  hideOptions?: boolean;
};

export function WebViewHeader({
  url,
  rootDomain = '',
  canGoBack,
  canGoForward,
  goBackPage,
  goForwardPage,
  additionalOptions,
  hideOptions,
}: Props) {
  const hasHistory = canGoBack || canGoForward;
  const openOptions = () =>
    openPassingModal(<WebViewModalOptions additionalOptions={additionalOptions} url={url} />);

  return (
    <SimpleHeader
      body={
        <View style={styles.middle}>
          {hasHistory && <Arrow isPossible={canGoBack} name="arrow-left" onPress={goBackPage} />}
          <Text accessibilityRole="header" numberOfLines={1} style={styles.domain}>
            {rootDomain}
          </Text>
          {hasHistory && (
            <Arrow isPossible={canGoForward} name="arrow-right" onPress={goForwardPage} />
          )}
        </View>
      }
      iconName="close"
      right={!hideOptions && <OptionsButton label="Page options" onPress={openOptions} />}
    />
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', flexDirection: 'row', gap: 15 },
  domain: { ...TEXTS.name, flexShrink: 1 },
});
