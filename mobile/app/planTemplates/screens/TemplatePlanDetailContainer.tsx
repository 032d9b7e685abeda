import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ThemeButton } from '../../components/buttons/ThemeButton';
import { Loading } from '../../components/waiting/Loading';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { track } from '../../core/analytics/track';
import { isNotFound } from '../../core/data/read';
import { send } from '../../core/data/send';
import { closeScreen } from '../../core/navigation/closeScreen';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { useUser } from '../../core/user/useUser';
import { PlanNutrition } from '../../nutrition/components/PlanNutrition';
import { AddToPlanFAB, openAddToPlan } from '../../planEditing/components/AddToPlanFAB';
import { MakeTemplatePlanCard } from '../../planEditing/components/MakeTemplatePlanCard';
import { PlanAuthorQuote } from '../../planEditing/components/PlanAuthorQuote';
import { PlanInvitation } from '../../planEditing/components/PlanInvitation';
import { PlanItemsList } from '../../planEditing/components/PlanItemsList';
import { LinkedTemplate, StartedFrom } from '../../planEditing/components/StartedFrom';
import { planSettings } from '../../planEditing/planNavigation';
import type { PlanFacts as Facts, PlanNode } from '../../plans/catalog/planFields';
import { DELETE_PLAN_MUTATION } from '../../plans/catalog/planMutations';
import { usePlanById } from '../../plans/catalog/usePlans';
import { templateClosed, templateOpened } from '../../plans/planState';
import { UserReviews } from '../../reviews/components/UserReviews';
import { BOTTOM_BAND_HEIGHT, BottomBand } from '../components/BottomBand';
import { PastPlanOptionsModal } from '../components/PastPlanOptionsModal';
import { PlanFacts } from '../components/PlanFacts';
import {
  GonePlanHeader,
  PastPlanHeader,
  TemplatePlanHeader,
} from '../components/TemplatePlanHeader';
import { TemplatePlanOptionsModal } from '../components/TemplatePlanOptionsModal';
import { copyPlanTo } from '../copyPlanTo';
import { sharePlan } from '../sharePlan';
import { useSavedMark } from '../useSavedMark';

/**
 * While the user's own template is open, recipes and products are added to it. Afterwards they are
 * added to the household's plan again.
 */
function useTemplateToFill(id?: string) {
  const dispatch = useDispatch();
  useEffect(() => {
    if (!id) return;
    dispatch(templateOpened(id));
    return () => void dispatch(templateClosed(id));
  }, [dispatch, id]);
}

const Summary = ({ plan, onEdit }: { plan: Partial<Facts>; onEdit?: () => void }) => (
  <Pressable accessible={false} disabled={!onEdit} onPress={onEdit} style={styles.summary}>
    <Text accessibilityRole="header" style={TEXTS.page}>
      {plan.name}
    </Text>
    <PlanFacts plan={plan} />
  </Pressable>
);

type ContentProps = {
  plan: PlanNode;
  isPast: boolean;
  isOwn: boolean;
  onEdit?: () => void;
  onRefresh: () => unknown;
};

function Content({ plan, isPast, isOwn, onEdit, onRefresh }: ContentProps) {
  const isEmpty = plan.planitemSet.edges.length === 0;
  const published = isPast ? plan.copiedToTemplate : null;
  const ownMode = isOwn ? 'EDITABLE_TEMPLATE' : 'TEMPLATE';
  return (
    <PlanItemsList
      above={
        <>
          {published ? (
            <LinkedTemplate caption="PUBLISHED AS TEMPLATE PLAN" template={published} />
          ) : (
            <Summary onEdit={onEdit} plan={plan} />
          )}
          {isPast && !published && <MakeTemplatePlanCard plan={plan} />}
          <PlanAuthorQuote isOwn={isOwn} pastPlan={isPast} plan={plan} />
          {isEmpty && !!onEdit && <PlanInvitation title="What do you have a taste for?" />}
        </>
      }
      below={
        <>
          <PlanNutrition plan={plan} topBorder />
          {isPast ? (
            <StartedFrom plan={plan} />
          ) : (
            <UserReviews bottomBorder plan={plan} planId={plan.id} topBorder />
          )}
          <View style={styles.end} />
        </>
      }
      onAllCategories={openAddToPlan}
      onRefresh={onRefresh}
      plan={plan}
      viewingPlan={isPast ? 'PAST' : ownMode}
    />
  );
}

async function deletePlan(planId: string, onDeleted: () => void) {
  const refused = 'Could not delete the plan. Please try again later.';
  if (!(await send(DELETE_PLAN_MUTATION, { planId }, refused))) return;
  ToastService.showToast('The plan was deleted');
  onDeleted();
}

/** Shows a template or a past plan, whose items the user can copy into a plan of their own. */
export default function TemplatePlanDetailContainer({
  route,
}: ScreenProps<'TemplatePlanDetailContainer'>) {
  const { planId = '', plan: held, pastPlan: isPast = false, onSelectPlan } = route.params;
  const planQuery = usePlanById(planId);
  const userId = useUser()?.id;
  const mark = useSavedMark(planId, { skip: isPast });

  const plan = planQuery.data?.plan ?? undefined;
  const isGone = !plan && isNotFound(planQuery.error);
  const isOwn = !!plan?.user && plan.user.id === userId;
  const ownTemplate = isOwn && !isPast && plan?.isTemplatePlan ? plan : undefined;
  const edit = ownTemplate && planSettings(ownTemplate);
  useTemplateToFill(ownTemplate?.id);

  const copy = () => plan && copyPlanTo(plan, onSelectPlan);
  const remove = () => deletePlan(planId, () => closeScreen(route));
  const share = () => {
    if (plan) sharePlan(plan);
    track('SHARE', { content: 'plan', medium: 'url', identifier: planId });
  };
  const openOptions = () => {
    if (!plan) return;
    openSheet(
      isPast ? (
        <PastPlanOptionsModal onCopy={copy} onDelete={remove} />
      ) : (
        <TemplatePlanOptionsModal
          isOwn={isOwn}
          isUserFavorite={mark.isSaved}
          onCopy={copy}
          onDelete={remove}
          onEdit={() => edit?.()}
          onSave={mark.toggle}
          onShare={share}
          plan={plan}
        />
      ),
    );
  };
  const hasItems = !!plan?.planitemSet.edges.length;
  return (
    <View style={styles.screen}>
      {isGone ? (
        <GonePlanHeader />
      ) : isPast ? (
        <PastPlanHeader completedAt={plan?.completedAt} isKnown={!!plan} onOptions={openOptions} />
      ) : (
        <TemplatePlanHeader isKnown={!!plan} mark={mark} onOptions={openOptions} onShare={share} />
      )}
      <View style={styles.content}>
        <WhenKnown
          query={{ ...planQuery, data: plan }}
          waiting={
            <>
              {held && <Summary plan={held} />}
              <Loading />
            </>
          }
        >
          {known => (
            <Content
              isOwn={isOwn}
              isPast={isPast}
              onEdit={edit}
              onRefresh={planQuery.refetch}
              plan={known}
            />
          )}
        </WhenKnown>
      </View>
      {hasItems && (
        <BottomBand>
          <ThemeButton
            onPress={copy}
            text={isPast ? 'Copy All Items In This Plan' : 'Select This Meal Plan'}
            wide
          />
        </BottomBand>
      )}
      {ownTemplate && <AddToPlanFAB plan={ownTemplate} style={styles.add} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  content: { flex: 1 },
  summary: { gap: 10, paddingBottom: 20, paddingHorizontal: 20, paddingTop: 12 },
  add: { bottom: BOTTOM_BAND_HEIGHT - 10 },
  end: { height: 160 },
});
