import { useDispatch } from 'react-redux';
import { EnterTextModal } from '../../components/sheets/EnterTextModal';
import { addNoteToPlan } from '../../plans/planActions';
import { PLAN_NOTE_LIMIT } from '../../plans/planValues';

/** Lets the user write a note for a plan. The sheet that adds it to the plan follows. */
export function PlanNoteModal({ text }: { text?: string }) {
  const dispatch = useDispatch();
  const goOn = (note: string) => {
    dispatch(addNoteToPlan({ note }));
    return true;
  };
  return (
    <EnterTextModal
      limit={PLAN_NOTE_LIMIT}
      noClose
      onSave={goOn}
      placeholder="Your note..."
      required
      text={text}
      title="Note"
    />
  );
}
PlanNoteModal.displayName = 'PlanNoteModal';
