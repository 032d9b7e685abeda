import { Image, StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { OptionsModal } from '../../components/common/OptionsModal';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { showFailure } from '../../core/toast/failures';
import { alert } from '../../platform/alert';
import { useDeleteInvoice } from '../catalog/withInvoices';

/** What can be done with one invoice. */
export function InvoiceOptionsModal({ invoice }: { invoice: { id: string } }) {
  const dispatch = useDispatch();
  const deleteInvoice = useDeleteInvoice();

  const onDelete = async () => {
    dispatch(closeModal());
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
          customIcon: (
            <Image
              resizeMode="contain"
              source={require('../../../assets/icons/trash.png')}
              style={styles.icon}
            />
          ),
        },
      ]}
    />
  );
}
InvoiceOptionsModal.displayName = 'InvoiceOptionsModal';

const styles = StyleSheet.create({ icon: { height: 18, tintColor: '#F70044', width: 18 } });
