import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { SearchHeader } from '../../components/headers/SearchHeader';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import { LINE_GRAY } from '../../core/theme/colors';
import { LOW_WINDOW_HEIGHT } from '../../platform/screen/screenLimits';
import { textScale } from '../../platform/screen/textScale';
import { RecentSearchesContainer } from '../../products/components/RecentSearchesContainer';
import { RecipeFilterPanel } from './RecipeFilterPanel';
import { RecipeListContainer, type RecipeListProps } from './RecipeListContainer';
import { RecipeListHeader } from './RecipeListHeader';
import { StillWhenCovered } from './StillWhenCovered';

type HeaderProps = Partial<ComponentProps<typeof SearchHeader>>;

type Props = Omit<RecipeListProps, 'searchQuery' | 'listWidth'> & {
  /** Suggestions cover the content. */
  searchActive: boolean;
  /** The typed text. */
  searchQuery: string;
  /** The text of the last submitted search. */
  submittedSearchQuery: string;
  onSubmit: (search: string) => void;
  /** Rendered below the suggestions. */
  renderBrowseAllButton: () => ReactNode;
  renderSearchHeader: (overrides?: HeaderProps) => ReactNode;
  renderTabs?: () => ReactNode;
  /** Rendered instead of the results, on tabs that show something else. */
  renderOtherTab?: () => ReactNode;
  renderFab?: () => ReactNode;
  /** Shows the filters beside the results in a wide window. */
  filtersToggledWide?: boolean;
};

const PANEL = { part: 0.35, widest: 350 };

function NarrowHeader(props: Props) {
  const isSearching = props.searchActive || !!props.submittedSearchQuery;
  return (
    <>
      {props.renderSearchHeader()}
      {!isSearching && props.renderTabs?.()}
    </>
  );
}

function WideHeader({ width, ...props }: Props & { width: number }) {
  const { searchActive, renderSearchHeader, renderTabs } = props;
  const hasTabs = !searchActive && !!renderTabs;
  const inTheMiddle = {
    inputStyle: { flexBasis: width / 3, flexGrow: 0 },
    leftButtons: <View style={styles.fill} />,
  };
  // The search field must stay at the same place in the tree, because it would otherwise lose the
  // focus when the user starts typing.
  return (
    <View style={styles.wideHeader}>
      {hasTabs && (
        <View style={styles.wideTabs}>
          <View style={styles.tabs}>{renderTabs()}</View>
        </View>
      )}
      <View style={hasTabs ? { width: width / 2.1 } : styles.fill}>
        {renderSearchHeader(searchActive || hasTabs ? undefined : inTheMiddle)}
      </View>
    </View>
  );
}

function Results({
  isWideScreen,
  width,
  ...props
}: Props & { isWideScreen: boolean; width: number }) {
  const { filterReducerName, submittedSearchQuery, filtersToggledWide, ...list } = props;
  const { cookNowFilter } = useRecipeFilters({
    cookNowFilter: props.cookNowFilterOverride,
    filterReducerName,
  });
  const hasFixedHeader = useWindowDimensions().height >= LOW_WINDOW_HEIGHT && isWideScreen;
  const panelWidth =
    isWideScreen && filtersToggledWide ? Math.min(width * PANEL.part, PANEL.widest) : 0;
  return (
    <>
      {hasFixedHeader && (
        <>
          {props.TopHeader}
          <RecipeListHeader
            cookNowFilter={cookNowFilter}
            filterReducerName={filterReducerName}
            filtersStyle={styles.wideFilters}
            submittedSearchQuery={submittedSearchQuery}
          />
        </>
      )}
      <View style={styles.columns}>
        <View style={styles.fill}>
          <RecipeListContainer
            {...list}
            filterReducerName={filterReducerName}
            hideHeader={hasFixedHeader}
            listWidth={panelWidth ? width - panelWidth : undefined}
            searchQuery={submittedSearchQuery}
          />
          {props.renderFab?.()}
        </View>
        {panelWidth > 0 && (
          <View style={[styles.panel, { width: panelWidth }]}>
            <RecipeFilterPanel filterReducerName={filterReducerName} />
          </View>
        )}
      </View>
    </>
  );
}

/**
 * The layout of the recipe search, for narrow and wide windows: the search field and the tabs, the
 * results, and suggestions that cover them while the user types.
 */
export function TabRecipesSearchInnerContainer(props: Props) {
  const { isWideScreen, currentScreenWidth: width } = useScreenWidth();
  return (
    <View style={styles.screen}>
      {isWideScreen ? <WideHeader {...props} width={width} /> : <NarrowHeader {...props} />}
      <View style={styles.fill}>
        {props.renderOtherTab ? (
          <>
            {props.renderOtherTab()}
            {props.renderFab?.()}
          </>
        ) : (
          <StillWhenCovered isCovered={props.searchActive}>
            <Results {...props} isWideScreen={isWideScreen} width={width} />
          </StillWhenCovered>
        )}
        {props.searchActive && (
          <View style={styles.suggestions}>
            <RecentSearchesContainer
              renderAdditionalContent={props.renderBrowseAllButton}
              searchTerm={props.searchQuery}
              searchType={props.searchType ?? 'RECIPE'}
              submitSearch={props.onSubmit}
            />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  fill: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  wideHeader: { alignItems: 'center', flexDirection: 'row' },
  wideTabs: { flex: 1, flexDirection: 'row', minWidth: 'auto', paddingLeft: 20 },
  tabs: { minWidth: 150 + 155 * textScale, width: '75%' },
  wideFilters: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1, paddingBottom: 5 },
  panel: { borderLeftColor: LINE_GRAY, borderLeftWidth: 1 },
  suggestions: { ...StyleSheet.absoluteFill, backgroundColor: 'white' },
});
