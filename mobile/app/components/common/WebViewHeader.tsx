import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { openModal } from '../../core/actions/modalActions';
import type { ModalOption } from './OptionsModal';
import { SimpleHeader } from './SimpleHeader';
import { WebViewModalOptions } from './WebViewModalOptions';

type ArrowProps = { name: 'arrow-left' | 'arrow-right'; isPossible: boolean; onPress: () => void };

const Arrow = ({ name, isPossible, onPress }: ArrowProps) => (
  <TouchableOpacity
    accessibilityLabel={name === 'arrow-left' ? 'Previous page' : 'Next page'}
    accessibilityRole="button"
    aria-disabled={!isPossible}
    hitSlop={12}
    onPress={onPress}
  >
    <FontAwesome color={isPossible ? '#333' : '#ccc'} name={name} size={18} />
  </TouchableOpacity>
);

type Props = {
  url: string;
  rootDomain?: string;
  canGoBack: boolean;
  canGoForward: boolean;
  goBackPage?: () => void;
  goForwardPage?: () => void;
  additionalOptions?: ModalOption[];
  hideOptions?: boolean;
};

const doNothing = () => undefined;

export function WebViewHeader({
  url,
  rootDomain = '',
  canGoBack,
  canGoForward,
  goBackPage = doNothing,
  goForwardPage = doNothing,
  additionalOptions,
  hideOptions,
}: Props) {
  const dispatch = useDispatch();
  const hasHistory = canGoBack || canGoForward;
  const openOptions = () =>
    dispatch(
      openModal({
        content: <WebViewModalOptions additionalOptions={additionalOptions} url={url} />,
      }),
    );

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
      right={
        !hideOptions && (
          <TouchableOpacity
            accessibilityLabel="Page options"
            accessibilityRole="button"
            hitSlop={12}
            onPress={openOptions}
          >
            <FontAwesome color="#333" name="ellipsis-h" size={22} />
          </TouchableOpacity>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', flexDirection: 'row', gap: 15 },
  domain: { color: '#333', flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
});
