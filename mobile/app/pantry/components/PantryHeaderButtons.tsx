import {
  OptionsButton,
  ScannerButton,
  SearchHeaderButtons,
} from '../../components/buttons/HeaderButtons';
import { NavigationService } from '../../core/navigation/navigationService';

type Props = { onOptions: () => void; optionsLabel: string };

/** The buttons beside the pantry's search field: the barcode scanner and the menu. */
export const PantryHeaderButtons = ({ onOptions, optionsLabel }: Props) => (
  <SearchHeaderButtons>
    <ScannerButton onPress={() => NavigationService.navigate('BarcodeScanner')} />
    <OptionsButton label={optionsLabel} onPress={onOptions} />
  </SearchHeaderButtons>
);
