import FontAwesome from '@expo/vector-icons/FontAwesome';
import { OptionsModal } from '../../components/sheets/OptionsModal';
import { send } from '../../core/data/send';
import { useSheet } from '../../core/sheets';
import { WARNING_RED } from '../../core/theme/colors';
import { alert } from '../../platform/controls/alert';
import { DELETE_INVOICE_MUTATION } from '../catalog/invoicesCatalog';

type Props = { invoice: { id: string }; closeInvoice: () => void };

/** The menu for one invoice. */
export function InvoiceOptionsModal({ invoice, closeInvoice }: Props) {
  const { closeSheet } = useSheet();

  const onDelete = () => {
    closeSheet();
    closeInvoice();
    send(DELETE_INVOICE_MUTATION, { id: invoice.id });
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
