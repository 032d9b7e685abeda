import { Pressable, StyleSheet, Text, View } from 'react-native';
import { HeaderFilterButton } from '../../components/buttons/HeaderFilterButton';
import { ThemeSwitch } from '../../components/buttons/ThemeSwitch';
import { ShowcaseElement } from '../../components/tours/ShowcaseElement';
import { TEXT_DARK } from '../../core/theme/colors';

type Props = {
  cookNowFilter: boolean;
  toggleCookNow: () => void;
  filterCount: number;
  toggleFilters: () => void;
  /** The filters are shown beside the results. */
  filtersToggledWide: boolean;
  /** Only one tab's buttons can be targets of the guided tour. */
  isTourTarget: boolean;
};

/**
 * The buttons beside the search field: one shows only recipes that can be cooked now, the other
 * opens the filters.
 */
export const RecipeSearchButtons = (props: Props) => (
  <View style={styles.buttons}>
    <ShowcaseElement
      disabled={!props.isTourTarget}
      height={35}
      id="COOK_NOW"
      tooltipPointerOffsetX={-13}
      tooltipText="Toggle on COOK NOW to show recipes you can cook with ingredients in the Pantry."
      width={35}
      xOffset={35}
      yOffset={30}
    >
      <View style={styles.cookNow}>
        <ThemeSwitch
          name="Cook now"
          onValueChange={props.toggleCookNow}
          value={props.cookNowFilter}
        />
        <Pressable accessible={false} aria-hidden onPress={props.toggleCookNow} tabIndex={-1}>
          <Text style={styles.label}>COOK NOW</Text>
        </Pressable>
      </View>
    </ShowcaseElement>
    <ShowcaseElement
      disabled={!props.isTourTarget}
      height={30}
      id="RECIPE_FILTERS"
      measureDelay={1000}
      tooltipText="Filter recipes by ingredient, diet, time and more!"
      width={30}
      xOffset={15}
      yOffset={30}
    >
      <HeaderFilterButton
        filterCount={props.filterCount}
        isOpen={props.filtersToggledWide}
        onPress={props.toggleFilters}
      />
    </ShowcaseElement>
  </View>
);

const styles = StyleSheet.create({
  buttons: { alignItems: 'flex-start', flexDirection: 'row', paddingRight: 14 },
  cookNow: { alignItems: 'center', marginLeft: 12, marginTop: 6, width: 60 },
  label: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 10, marginTop: 6 },
});
