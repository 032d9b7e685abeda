import {
  ScannerButton,
  SearchHeaderButton,
  SearchHeaderButtons,
} from '../../components/common/SearchHeaderButtons';
import { NavigationService } from '../../core/navigation/navigationService';

type Props = { onOptions: () => void; optionsLabel: string };

/** The buttons beside the pantry's search field: the barcode scanner and the menu. */
export const PantryHeaderButtons = ({ onOptions, optionsLabel }: Props) => (
  <SearchHeaderButtons>
    <ScannerButton onPress={() => NavigationService.navigate('BarcodeScanner')} />
    <SearchHeaderButton
      icon={require('../../../assets/icons/options.png')}
      label={optionsLabel}
      onPress={onOptions}
      size={26}
    />
  </SearchHeaderButtons>
);
