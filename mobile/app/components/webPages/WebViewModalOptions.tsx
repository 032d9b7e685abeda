import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Linking } from 'react-native';
import { shareMessage } from '../../core/sharing/shareLink';
import { useSheet } from '../../core/sheets';
import { TEXT_DARK } from '../../core/theme/colors';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { type ModalOption, OptionsModal } from '../sheets/OptionsModal';

type Props = {
  /** The page shown. */
  url: string;
  additionalOptions?: ModalOption[];
};

/** The menu of the in-app web view. */
export function WebViewModalOptions({ url, additionalOptions = [] }: Props) {
  const { closeSheet } = useSheet();

  const openInBrowser = () => {
    Linking.openURL(url).catch(() => {
      // No browser could open the page. The user can still read it here.
    });
    closeSheet();
  };

  const share = () => {
    shareMessage(`I found this recipe on Larderix!\n${url}`);
    closeSheet();
  };

  return (
    <OptionsModal
      name="WebViewModalOptions"
      options={[
        {
          title: 'Open in browser',
          func: openInBrowser,
          customIcon: (
            <FontAwesome color={TEXT_DARK} name={PLATFORM_STYLES.browserIcon} size={25} />
          ),
        },
        {
          title: 'Share web page',
          func: share,
          customIcon: <FontAwesome color={TEXT_DARK} name="share" size={25} />,
        },
        ...additionalOptions,
      ]}
    />
  );
}
WebViewModalOptions.displayName = 'WebViewModalOptions';
