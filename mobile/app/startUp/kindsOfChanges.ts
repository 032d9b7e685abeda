// What was changed before the application was closed is shown and sent at the next start. So these
// modules have to load with the application, before their screens are opened.
import '../carts/cartItemChanges';
import '../core/onboarding/onboardingProgress';
import '../core/reports/createReport';
import '../core/user/changeSettings';
import '../recipes/recipeOnList';
import '../pantry/boughtItems';
import '../pantry/changeCategories';
import '../pantry/changePurchases';
import '../pantry/deletePurchases';
import '../pantry/filePurchases';
import '../pantry/addToPantry';
import '../planDetail/planItemChanges';
import '../planTemplates/planMeta';
import '../planTemplates/useSavedMark';
import '../plans/dietAnswers';
import '../plans/dislikes';
import '../recipeAuthoring/changeRecipeFields';
import '../recipeAuthoring/stepOrder';
import '../productDetail/useFavorite';
import '../recipes/changeCollections';
import '../recipes/cookings';
import '../recipes/recipeInCollection';
import '../reviews/like';
import '../scanning/scans';
import '../shoppingList/changes/listChange';
import '../stores/changeStoreSettings';
