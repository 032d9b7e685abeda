import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { useQuery } from '../../core/data/read';
import { send } from '../../core/data/send';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXTS } from '../../core/theme/texts';
import { toggled } from '../../core/utils/toggled';
import { pluralize } from '../../core/utils/units';
import {
  SELECT_PRODUCTS_MUTATION,
  SPICE_PRODUCTS_QUERY,
} from '../../products/catalog/productsCatalog';
import { ProductsToSelect } from '../components/ProductsToSelect';

/**
 * The last step after connecting a store. It asks for spices, because they keep for years and are
 * rarely among recent purchases.
 */
export default function SelectSpicesContainer(_: ScreenProps<'SelectSpicesContainer'>) {
  const dispatch = useDispatch();
  const spices = useQuery(SPICE_PRODUCTS_QUERY);
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [isSaving, setSaving] = useState(false);

  const onFinish = async () => {
    setSaving(true);
    track('ONBOARDING_SPICES_SELECTED', { ingredient_count: selected.size });
    const isSaved = await send(SELECT_PRODUCTS_MUTATION, { products: [...selected] }, Boolean);
    if (!isSaved) return setSaving(false);
    dispatch(completeOnboardingStep('CHOOSE_ONBOARDING_PATH', { path: 'storeConnection' }));
    dispatch(completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true }));
  };

  const header = (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={TEXTS.page}>
        Add your spices and dry goods while we import your fresh purchases
      </Text>
      <Text style={TEXTS.note}>
        Cook Now only shows recipes where you have 100% of the ingredients, so spices are important!
      </Text>
    </View>
  );
  return (
    <View style={styles.screen}>
      <SimpleHeader backDisabled={isSaving} />
      <View style={styles.list}>
        <WhenKnown query={spices}>
          {({ spiceProducts }) => {
            const isEmpty = spiceProducts.edges.length === 0;
            const canFinish = isEmpty || selected.size > 0;
            const finishText = isEmpty
              ? 'Finish pantry set up'
              : `Add ${pluralize(selected.size, 'item')} and finish pantry set up`;
            return (
              <>
                <ProductsToSelect
                  header={header}
                  onToggle={id => setSelected(known => toggled(known, id))}
                  products={spiceProducts.edges}
                  selected={selected}
                />
                <View style={styles.action}>
                  {isSaving ? (
                    <Loading />
                  ) : (
                    <ThemeButton
                      isReady={canFinish}
                      onPress={onFinish}
                      text={canFinish ? finishText : 'Select items to proceed'}
                      wide
                    />
                  )}
                </View>
              </>
            );
          }}
        </WhenKnown>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  list: { flex: 1 },
  header: { gap: 8, padding: 16 },
  action: { alignSelf: 'center', minHeight: 90, maxWidth: 640, padding: 20, width: '100%' },
});
