import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { LoadingModal } from '../../components/sheets/LoadingModal';
import { NavigationService } from '../../core/navigation/navigationService';
import { openSheet } from '../../core/sheets';
import { copyPlan } from '../../planEditing/copyPlan';
import { deleteUnsavedTemplate } from '../../planEditing/createTemplate';
import { TABS } from '../../plans/routes';

type Props = { plan: { id: string }; planToCopy: { id: string } };

/**
 * Copies a plan into a new template. If the user leaves without pressing the button, the template
 * is deleted again.
 */
export function SaveTemplateButton({ plan: { id: planId }, planToCopy }: Props) {
  const isSaved = useRef(false);
  useEffect(
    () => () => {
      if (!isSaved.current) deleteUnsavedTemplate(planId);
    },
    [planId],
  );

  const save = async () => {
    const close = openSheet(<LoadingModal text="SAVING TEMPLATE PLAN..." />);
    const copy = await copyPlan({ planToCopyId: planToCopy.id, copyingToPlanId: planId });
    close();
    if (!copy) return;
    isSaved.current = true;
    NavigationService.openAbove('PlanContainer', [
      'TemplatePlanListContainer',
      { initialTab: TABS.MY_PLANS },
    ]);
  };
  return <ThemeButton onPress={save} style={styles.button} text="SAVE TEMPLATE PLAN" wide />;
}

const styles = StyleSheet.create({
  button: { alignSelf: 'center', marginTop: 30, width: '90%' },
});
