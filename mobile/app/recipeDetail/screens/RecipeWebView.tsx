import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebView } from '../../components/webPages/WebView';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { createReport } from '../../core/reports/createReport';
import { DIRECTIONS_WEBSITE_PROBLEM, REPORT_TYPE } from '../../core/reports/reportOptions';
import { closeSheet } from '../../core/sheets';
import { alert } from '../../platform/controls/alert';
import type { PageMessage } from '../../platform/controls/WebPage.types';
import { CookedRecipeButtonContainer } from '../components/CookedRecipeButtonContainer';
import type { ShownRecipe } from '../recipeScreen';
import { NOT_FOUND_PROBE, sourceAddress, tellsNotFound } from '../sourcePage';
import { useCookingTime } from '../useCookingTime';

/** Shows the web page from which a recipe was imported. */
export default function RecipeWebView({ navigation, route }: ScreenProps<'RecipeWebView'>) {
  const recipe: ShownRecipe = route.params.recipe;
  const isReported = useRef(false);
  useCookingTime(recipe, { isWebPage: true });

  const reportMissingPage = async ({ nativeEvent }: PageMessage) => {
    if (isReported.current || !tellsNotFound(nativeEvent, recipe.sourceUrl)) return;
    isReported.current = true;
    await createReport({
      id: recipe.id,
      reportType: REPORT_TYPE.RECIPE,
      problem: DIRECTIONS_WEBSITE_PROBLEM,
    });
    if (!recipe.recipedirectionSet?.edges.length || !isScreenOpen(route)) return;
    alert(
      '',
      "The directions website isn't working. We updated the recipe so you can see the directions in Larderix!",
    );
    navigation.goBack();
  };

  const reportProblem = () => {
    closeSheet();
    navigation.navigate('ReportContainer', { type: REPORT_TYPE.RECIPE, id: recipe.id });
  };

  return (
    <View style={styles.screen}>
      <WebView
        additionalOptions={[
          {
            title: 'Report a Problem',
            icon: require('../../../assets/icons/report.png'),
            func: reportProblem,
          },
        ]}
        injectedScript={NOT_FOUND_PROBE}
        onMessage={reportMissingPage}
        source={{ uri: sourceAddress(recipe.sourceUrl) }}
      />
      <CookedRecipeButtonContainer recipe={recipe} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
