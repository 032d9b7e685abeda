import FontAwesome from '@expo/vector-icons/FontAwesome';
import { OptionsModal } from '../../components/common/OptionsModal';
import { NavigationService } from '../../core/navigation/navigationService';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { showFailure } from '../../core/toast/failures';
import { alert } from '../../platform/alert';
import { useDeleteInvoice } from '../catalog/withInvoices';

/** The menu for one invoice. */
export function InvoiceOptionsModal({ invoice }: { invoice: { id: string } }) {
  const { closeSheet } = useSheet();
  const deleteInvoice = useDeleteInvoice();

  const onDelete = async () => {
    closeSheet();
    NavigationService.goBack();
    try {
      await deleteInvoice(invoice.id);
    } catch (error) {
      showFailure(error);
    }
  };

  const promptDeleteInvoice = () =>
    alert('Delete the invoice and all purchases?', '', [
      { text: 'Delete', style: 'destructive', onPress: onDelete },
      { text: 'Cancel', style: 'cancel' },
    ]);

  return (
    <OptionsModal
      name="InvoiceOptionsModal"
      options={[
        {
          title: 'Delete Invoice and All Purchases',
          warn: true,
          func: promptDeleteInvoice,
          customIcon: <FontAwesome color={WARNING_RED} name="trash-o" size={20} />,
        },
      ]}
    />
  );
}
InvoiceOptionsModal.displayName = 'InvoiceOptionsModal';
