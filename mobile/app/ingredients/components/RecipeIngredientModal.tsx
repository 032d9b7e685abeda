import { useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { DEFAULT_SUBSTITUTION_LEVEL, describeMatch } from '../../accounts/substitutionLevels';
import { openAbove } from '../../components/common/openAbove';
import { ThemeButton, ThemeButtonOutline } from '../../components/common/ThemeButton';
import { useOneAtATime } from '../../components/common/useOneAtATime';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { REPORT_TYPE } from '../../core/reports/reportOptions';
import { TEXT_DARK, TEXT_SOFT, THEME_GREEN } from '../../core/theme/colors';
import { ToastService } from '../../core/toast/toastService';
import { useUser } from '../../core/user/withUser';
import { capitalizeEveryWordInString } from '../../core/utils/text';
import { usePantryMatches } from '../../pantry/catalog/withPurchases';
import EditPurchaseItemModal from '../../pantry/components/EditPurchaseItemModal';
import { PurchaseRowWithQuantity } from '../../pantry/components/PurchaseRowWithQuantity';
import { type MatchedPurchase, nameOfFood, type RecipeLine } from '../recipeLine';
import { sortMatches } from '../sortMatches';
import { useIngredientAdditions } from '../useIngredientAdditions';
import { useSwapMatch } from '../useSwapMatch';
import { MatchCandidates } from './MatchCandidates';
import { PantryMatchesModal } from './PantryMatchesModal';
import { ProductActionsCard } from './ProductActionsCard';
import type { IngredientSheetProps } from './RecipeIngredientModalContainer';
import { RecipeLineRow } from './RecipeLineRow';

type Props = Omit<IngredientSheetProps, 'shouldRenderTabs'> & {
  selectedSwapPurchase?: MatchedPurchase;
  onSelectSwapPurchase: (purchase?: MatchedPurchase) => void;
  isCompact?: boolean;
};

const Bold = ({ children }: { children: string }) => <Text style={styles.bold}>{children}</Text>;

function SubstituteBand({ purchase, line }: { purchase?: MatchedPurchase; line: RecipeLine }) {
  const substitute = purchase?.product?.coreIngredient?.name || line.baseIngredient || '';
  return (
    <Text style={styles.band}>
      Use <Bold>{capitalizeEveryWordInString(substitute)}</Bold> instead of{' '}
      <Bold>{nameOfFood(line)}</Bold>
    </Text>
  );
}

function ToleranceBanner({ canEdit }: { canEdit: boolean }) {
  const dispatch = useDispatch();
  const { userQuery } = useUser();
  const level = userQuery.data?.me?.household?.substitutionLevel ?? DEFAULT_SUBSTITUTION_LEVEL;
  const { label, color } = describeMatch(level);
  const edit = () => {
    dispatch(closeModal());
    NavigationService.navigate('SubstitutionSettingsContainer');
  };
  return (
    <View style={styles.tolerance}>
      <Text style={styles.toleranceText}>
        Substitutions are enabled up to <Text style={[styles.bold, { color }]}>{label}</Text>
      </Text>
      {canEdit && (
        <TouchableOpacity accessibilityRole="button" hitSlop={12} onPress={edit}>
          <Text style={styles.edit}>EDIT</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

const showRemoved = (cancel: () => void) =>
  ToastService.showToastInModalWithAction(
    'The product was removed from your pantry.',
    'UNDO',
    cancel,
  );

type MatchRowProps = {
  purchase: MatchedPurchase;
  level?: number | null;
  isChoosing: boolean;
  onOpenProduct: () => void;
};

const MatchRow = ({ purchase, level, isChoosing, onOpenProduct }: MatchRowProps) => {
  const match = level ? describeMatch(level) : undefined;
  return (
    <PurchaseRowWithQuantity
      additionalDeleteButton={false}
      addToShoppingList
      CustomText={
        <View style={styles.words}>
          <Text style={styles.rowTitle}>Pantry Match</Text>
          <Text numberOfLines={2} style={styles.productName}>
            {purchase.product?.productName}
          </Text>
          {!!match && <Text style={[styles.level, { color: match.color }]}>{match.label}</Text>}
        </View>
      }
      deleteTextButton
      hideQuantityButtons={isChoosing}
      imageWidth={80}
      key={purchase.id}
      largeImageFile={purchase.product?.largeImageFile}
      navToProductDetail={onOpenProduct}
      noBottomBorder
      onRemove={showRemoved}
      productName={purchase.product?.productName}
      purchase={{ node: purchase }}
    />
  );
};

function NoMatch({ line }: { line: RecipeLine }) {
  const food = line.coreIngredient?.name || line.baseIngredient;
  return (
    <Text style={styles.noMatch}>
      {line.coreIngredient
        ? `No matches for "${food}" found in your pantry`
        : 'Missing core ingredient match'}
    </Text>
  );
}

/** What the pantry has for one line of a recipe, and what else it could take. */
export function RecipeIngredientModal(props: Props) {
  const { recipeIngredient, purchase: openingMatch, householdIngredient } = props;
  const { selectedSwapPurchase: candidate, onSelectSwapPurchase, isCompact } = props;
  const dispatch = useDispatch();
  const line = recipeIngredient.node;
  const held = householdIngredient?.node;
  const [purchase, setPurchase] = useState(openingMatch ?? undefined);
  // What is chosen here may be the thing itself, or no longer be it.
  const isSubstitute = purchase?.isMatchSubstitute ?? props.isSubstitute;
  const matches = usePantryMatches(props.coreIngredientId ?? line.coreIngredient?.id);
  const additions = useIngredientAdditions(line, props.productId);
  const swapMatch = useSwapMatch(props);

  /** Returns whether the choice is final. */
  const swap = async (chosen: MatchedPurchase) => {
    setPurchase(chosen);
    const outcome = await swapMatch(chosen);
    if (outcome !== 'saved') setPurchase(purchase);
    return outcome !== 'unheard';
  };

  const confirmSwap = useOneAtATime(async () => {
    if (candidate && (await swap(candidate))) onSelectSwapPurchase(undefined);
  });

  const openEditor = (edited: MatchedPurchase) =>
    openAbove('EditPurchaseItemModal', close => (
      <EditPurchaseItemModal
        close={close}
        onUpdatePurchase={() => {
          matches.refetch();
          onSelectSwapPurchase(undefined);
        }}
        purchase={edited}
      />
    ));

  const openChooser = () =>
    openAbove('PantryMatchesModal', close => (
      <PantryMatchesModal
        coreIngredientId={held?.ingredient?.id ?? line.coreIngredient?.id}
        ingredientName={line.coreIngredient?.name ?? ''}
        onClose={close}
        onSwap={swap}
        purchase={purchase}
      />
    ));

  const report = () => {
    NavigationService.navigate('ReportContainer', {
      type: props.fromDirections
        ? REPORT_TYPE.INGREDIENT_MATCH_DIRECTIONS
        : REPORT_TYPE.INGREDIENT_MATCH,
      id: line.id ?? '',
      additionalParams: { recipeIngredientId: line.id, productId: purchase?.product?.id },
    });
    dispatch(closeModal());
  };

  const openProduct = () => {
    if (purchase) props.navToProductDetail?.(purchase);
    dispatch(closeModal());
  };

  const renderCandidates = () => {
    const count = (held?.exactMatchCount ?? 0) + (held?.substitutionMatchCount ?? 0);
    if (!openingMatch || count === 1 || (matches.error && !matches.data)) return null;
    const others = matches.data?.pantryMatches.edges
      .map(({ node }) => node)
      .filter(({ id }) => id !== purchase?.id);
    return (
      <MatchCandidates
        isCompact={isCompact}
        matches={others && sortMatches(others)}
        onSelect={onSelectSwapPurchase}
        selectedId={candidate?.id}
        title={`Other ${isSubstitute ? 'Substitutes' : 'Matches'} in Your Pantry`}
      />
    );
  };

  const renderButtons = () =>
    candidate ? (
      <>
        <ThemeButton onPress={confirmSwap} text="Confirm Swap" wide />
        <ThemeButtonOutline onPress={() => openEditor(candidate)} text="View Pantry Item" wide />
      </>
    ) : (
      <ThemeButtonOutline onPress={openChooser} text="Search Pantry" wide />
    );

  const renderFooter = () => {
    if (!purchase) {
      return (
        <ProductActionsCard
          addProductToPlan={additions.addProductToPlan}
          addToShoppingList={additions.addToShoppingList}
          onCreatePurchase={additions.onCreatePurchase}
          style={styles.actions}
        />
      );
    }
    return (
      !candidate && (
        <TouchableOpacity accessibilityRole="button" onPress={report} style={styles.report}>
          <Text style={styles.reportText}>Report a Problem</Text>
        </TouchableOpacity>
      )
    );
  };

  return (
    <>
      {isSubstitute && <SubstituteBand line={line} purchase={purchase} />}
      <RecipeLineRow line={line} />
      {!!purchase && (
        <MatchRow
          isChoosing={!!candidate}
          level={purchase.matchedSubstitutionLevel ?? held?.substitutionLevel}
          onOpenProduct={openProduct}
          purchase={purchase}
        />
      )}
      {isSubstitute && <ToleranceBanner canEdit={!candidate} />}
      {!openingMatch && <NoMatch line={line} />}
      {renderCandidates()}
      {!!line.coreIngredient && (
        <>
          <View style={styles.buttons}>{renderButtons()}</View>
          {renderFooter()}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bold: { fontFamily: 'Lato-Bold' },
  band: {
    backgroundColor: '#F2F4F7',
    color: TEXT_DARK,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 20,
    paddingHorizontal: 20,
    paddingVertical: 10,
    textAlign: 'center',
  },
  words: { flex: 1, marginLeft: 15 },
  rowTitle: { color: TEXT_DARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  productName: {
    color: TEXT_SOFT,
    fontFamily: 'Lato-Italic',
    fontSize: 14,
    lineHeight: 18,
    marginTop: 4,
  },
  level: { fontFamily: 'Lato-Bold', fontSize: 12, marginTop: 4 },
  tolerance: {
    alignItems: 'center',
    backgroundColor: '#F9FAFB',
    flexDirection: 'row',
    gap: 10,
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  toleranceText: { color: TEXT_DARK, flexShrink: 1, fontFamily: 'Lato', fontSize: 13 },
  edit: { color: THEME_GREEN, fontFamily: 'Lato-Black', fontSize: 12 },
  noMatch: {
    color: TEXT_SOFT,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 20,
    paddingHorizontal: 20,
    paddingVertical: 12,
    textAlign: 'center',
  },
  buttons: { paddingHorizontal: 20 },
  actions: { borderBottomWidth: 0, borderTopWidth: 0, height: 96 },
  report: { alignSelf: 'center', padding: 14 },
  reportText: { color: TEXT_SOFT, fontFamily: 'Lato-Bold', fontSize: 13 },
});
