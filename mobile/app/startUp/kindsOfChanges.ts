// What was changed before the application was closed is shown and sent at the next start. So these
// modules have to load with the application, before their screens are opened.
import '../pantry/changePurchases';
import '../scanning/scanModes';
import '../shoppingList/changes/listChange';
