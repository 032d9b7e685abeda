import { NavigationService } from '../../core/navigation/navigationService';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ReviewList } from '../components/ReviewList';

export default function ReviewRecipeDirectionsContainer({
  navigation,
  route,
}: ScreenProps<'ReviewRecipeDirectionsContainer'>) {
  const { recipeId, cameFromEditContainer } = route.params;
  return (
    <ReviewList
      goBack={navigation.goBack}
      goOn={() => {
        if (cameFromEditContainer) navigation.goBack();
        else {
          NavigationService.navigate('CreateRecipeMetaContainer', {
            recipe: { id: recipeId },
            cameFromCreateRecipeImage: true,
            hideTabNav: true,
          });
        }
      }}
      hints={{
        filled: 'Review each direction step to make sure they are correct.\nTap to edit.',
        empty: cameFromEditContainer
          ? 'No directions for this recipe.\nTap below to enter new directions.'
          : 'No directions found.\nTap below to enter new directions.',
      }}
      isEditing={cameFromEditContainer}
      list="directions"
      recipeId={recipeId}
      title="Directions Steps"
      unreadable="There was a problem parsing the directions list. Make sure each direction step is on a new line."
    />
  );
}
