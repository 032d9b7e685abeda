import { useDispatch } from 'react-redux';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { updateUserSetting } from '../../core/actions/settingsActions';
import { useSheet } from '../../core/sheets';
import { PANTRY_CATEGORY_SORT } from '../categoryTables';

/** Lets the user choose the sort order for all pantry categories. */
export function PantrySortOptionsModal() {
  const { closeSheet } = useSheet();
  const dispatch = useDispatch();
  const options = Object.values(PANTRY_CATEGORY_SORT).map(({ name, value }) => ({
    title: name,
    func: () => {
      dispatch(updateUserSetting({ name: 'purchaseSortType', value }));
      closeSheet();
    },
  }));
  return <OptionsModal name="PantrySortOptionsModal" options={options} title="Sort Products By" />;
}

PantrySortOptionsModal.displayName = 'PantrySortOptionsModal';
