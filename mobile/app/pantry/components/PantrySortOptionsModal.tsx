import { OptionsModal } from '../../components/sheets/OptionsModal';
import { useSheet } from '../../core/sheets';
import { changeSettings } from '../../core/user/changeSettings';
import { PANTRY_CATEGORY_SORT } from '../categoryTables';

/** Lets the user choose the sort order for all pantry categories. */
export function PantrySortOptionsModal() {
  const { closeSheet } = useSheet();
  const options = Object.values(PANTRY_CATEGORY_SORT).map(({ name, value }) => ({
    title: name,
    func: () => {
      changeSettings('userSetting', { purchaseSortType: value });
      closeSheet();
    },
  }));
  return <OptionsModal name="PantrySortOptionsModal" options={options} title="Sort Products By" />;
}

PantrySortOptionsModal.displayName = 'PantrySortOptionsModal';
