import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { useDeviceBack } from '../../components/hooks/useDeviceBack';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { LoadingModal } from '../../components/sheets/LoadingModal';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { completeOnboardingStep } from '../../core/actions/onboardingActions';
import { track } from '../../core/analytics/track';
import { client } from '../../core/data/client';
import { useQuery } from '../../core/data/read';
import { send } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { TEXT_SOFT } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { toggled } from '../../core/utils/toggled';
import { pluralize } from '../../core/utils/units';
import { alert } from '../../platform/controls/alert';
import { SELECT_PRODUCTS_MUTATION } from '../../products/catalog/productsCatalog';
import { commonProductsOf } from '../catalog/selectableProducts';
import { OnboardingBottomBar } from '../components/OnboardingBottomBar';
import { ProductsToSelect } from '../components/ProductsToSelect';

const WHAT_YOU_HAVE = 'Select the ingredients you have';

const CONTEXTS = [
  {
    name: 'Produce',
    category: 'Produce',
    title: 'Select the fruits and vegetables you have at home',
  },
  { name: 'Meat & Seafood', category: 'Meat & Seafood', title: WHAT_YOU_HAVE },
  { name: 'Dairy', category: 'Dairy', title: WHAT_YOU_HAVE },
  { name: 'Baking Goods & Spices', category: 'Baking Goods', title: WHAT_YOU_HAVE },
  { name: 'Common Ingredients', category: 'other_categories', title: WHAT_YOU_HAVE },
];

const footer = (
  <View style={{ alignItems: 'center', gap: 12, padding: 32 }}>
    <Image
      accessible={false}
      source={require('../../../assets/icons/tabBar/pantry-black.png')}
      style={{ height: 32, tintColor: TEXT_SOFT, width: 32 }}
    />
    <Text style={[TEXTS.note, { textAlign: 'center' }]}>
      These are the most common ingredients for this category, you can add more later!
    </Text>
  </View>
);

const PageHeader = ({ name, title }: { name: string; title: string }) => (
  <View style={styles.header}>
    <Text accessibilityRole="header" style={TEXTS.page}>
      {name}
    </Text>
    <Text style={TEXTS.note}>{title}</Text>
  </View>
);

/** Resolves to whether the user wants to leave without what they have selected. */
async function confirmLeaving(count: number) {
  if (count === 0) return true;
  const answer = await alert('', `Leave without adding ${pluralize(count, 'ingredient')}?`, [
    { text: 'Leave', style: 'destructive' },
    { text: 'Stay', style: 'cancel' },
  ]);
  return answer === 'Leave';
}

/** Fills a new pantry: on each page, the user selects the products that are in the kitchen. */
export default function SelectProductsContainer({
  navigation,
}: ScreenProps<'SelectProductsOnboarding' | 'SelectProductsContainer'>) {
  const dispatch = useDispatch();
  const [page, setPage] = useState(0);
  const [selected, setSelected] = useState<ReadonlySet<string>>(new Set());
  const [isSaving, setSaving] = useState(false);
  const { name, category, title } = CONTEXTS[page];
  const { query, variables } = commonProductsOf(category);
  const products = useQuery(query, { variables });

  useEffect(() => {
    for (const next of CONTEXTS.slice(1)) {
      client.query(commonProductsOf(next.category)).catch(logError);
    }
  }, []);

  const onThisPage = products.data?.allProducts.edges ?? [];
  const count = onThisPage.filter(({ node }) => selected.has(node.id)).length;

  const turnTo = (next: number, button: 'next' | 'skip' | 'back') => {
    track('SELECT_PRODUCTS_NAVIGATION', { current_context: name, button, selectedItems: count });
    if (next < CONTEXTS.length) setPage(next);
    else finish();
  };
  const finish = async () => {
    setSaving(true);
    track('ONBOARDING_INGREDIENTS_SELECTED', { ingredient_count: selected.size });
    const isSaved = await send(SELECT_PRODUCTS_MUTATION, { products: [...selected] }, Boolean);
    // After a success, the loading sign stays until the pantry opens.
    if (isSaved) dispatch(completeOnboardingStep('SELECT_PRODUCTS', { navToTabs: true }));
    else setSaving(false);
  };
  const leave = useOneAtATime(async () => {
    if (await confirmLeaving(selected.size)) navigation.goBack();
  });
  useDeviceBack(leave, selected.size > 0);

  const selectedText = count > 0 ? `${pluralize(count, 'ingredient')} selected` : undefined;
  const invitation = page === 0 ? 'Tap an ingredient to select it' : 'Select your ingredients';
  return (
    <View style={styles.screen}>
      <SimpleHeader goBack={leave} />
      <View style={styles.page}>
        <WhenKnown query={products}>
          {({ allProducts }) => (
            <ProductsToSelect
              footer={footer}
              header={<PageHeader name={name} title={title} />}
              // The new key makes each page start at the top.
              key={category}
              onToggle={id => setSelected(known => toggled(known, id))}
              products={allProducts.edges}
              selected={selected}
            />
          )}
        </WhenKnown>
      </View>
      <OnboardingBottomBar
        nextText={count > 0 ? 'NEXT' : 'SKIP'}
        onNext={() => turnTo(page + 1, count > 0 ? 'next' : 'skip')}
        onPrevious={page > 0 ? () => turnTo(page - 1, 'back') : undefined}
        progress={page / CONTEXTS.length}
        text={selectedText ?? invitation}
      />
      {isSaving && <LoadingModal text={'ADDING INGREDIENTS\nTO YOUR PANTRY...'} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  page: { flex: 1 },
  header: { gap: 4, paddingBottom: 8, paddingHorizontal: 16 },
});
