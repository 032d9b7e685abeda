import { type ReactElement, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { openSheetAbove, useSheet } from '../../core/sheets';
import type { Shelf, ShelfEdge } from '../../core/shelves/shelfChanges';
import { LINE_GRAY, TEXT_SOFT } from '../../core/theme/colors';
import { COLUMN, LINED_ROW } from '../../core/theme/rows';
import { FILLS_ROW, TEXTS } from '../../core/theme/texts';
import { ToastService } from '../../core/toast/toastService';
import { ThemeButton } from '../buttons/ThemeButton';
import { SimpleHeaderPure } from '../headers/SimpleHeader';
import { useWhen } from '../hooks/useWhen';
import { useCloseOnBack } from '../sheets/useCloseOnBack';
import { Loading } from '../waiting/Loading';
import { DragHandle, SortableList } from './SortableList';

type RowProps = { shelf: ShelfEdge; place: number; onEdit: () => void };

const ShownShelf = ({ shelf, place, onEdit }: RowProps) => (
  <View style={styles.row}>
    <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.label}>
      <Text style={styles.place}>{place}</Text>
      <Text numberOfLines={1} style={styles.name}>
        {shelf.node.name}
      </Text>
    </TouchableOpacity>
    <DragHandle label={`Move ${shelf.node.name}`} onTap={onEdit} />
  </View>
);

const HiddenShelf = ({ shelf, onEdit }: Omit<RowProps, 'place'>) => (
  <TouchableOpacity accessibilityRole="button" onPress={onEdit} style={styles.row}>
    <Text numberOfLines={1} style={[styles.name, styles.hiddenName]}>
      {shelf.node.name}
    </Text>
    <Text style={styles.edit}>EDIT</Text>
  </TouchableOpacity>
);

type Props<Edge extends ShelfEdge> = {
  title: string;
  hiddenTitle: string;
  addText: string;
  /** All shelves: first the visible ones in their order, then the hidden ones. */
  shelves?: readonly Edge[];
  error?: unknown;
  saveOrder: (shelves: readonly Edge[], before: readonly Edge[]) => Promise<unknown>;
  /** Renders the form that edits this shelf, or adds a new one. */
  renderForm: (shelf?: Shelf) => ReactElement;
  /** Receives the shelves in their latest order when the user leaves the list. */
  onLeave?: (shelves: readonly Edge[]) => void;
};

/** Lets a household add, edit and reorder its shelves, such as pantry categories. */
export function ShelfOrderList<Edge extends ShelfEdge>(props: Props<Edge>) {
  const { shelves: known, error, saveOrder, renderForm } = props;
  const { closeSheet } = useSheet();
  // The order that the user has just dropped; the known shelves follow a moment later.
  const [arranged, setArranged] = useState<{ shelves: readonly Edge[]; instead: typeof known }>();
  const shelves = (arranged?.instead === known && arranged?.shelves) || known || [];
  const shown = shelves.filter(({ node }) => node.isActive);
  const hidden = shelves.filter(({ node }) => !node.isActive);

  const leave = () => {
    props.onLeave?.(shelves);
    closeSheet();
  };
  useCloseOnBack(leave);

  useWhen(!known && !!error, () => {
    ToastService.showNetworkErrorToast();
    leave();
  });

  const openForm = (shelf?: Edge) => {
    const position = shelf?.node.isActive ? shown.indexOf(shelf) : null;
    openSheetAbove(renderForm(shelf && { ...shelf.node, position }));
  };

  const reorder = (reordered: Edge[]) => {
    const order = [...reordered, ...hidden];
    setArranged({ shelves: order, instead: known });
    saveOrder(order, shelves);
  };

  return (
    <View style={styles.screen}>
      <SimpleHeaderPure goBack={leave} title={props.title} />
      {known ? (
        <>
          <View style={[styles.column, styles.captions]}>
            <Text style={styles.caption}>TAP TO EDIT</Text>
            <Text style={styles.caption}>DRAG TO REORDER</Text>
          </View>
          <SortableList
            contentContainerStyle={[styles.column, styles.list]}
            onReorder={reorder}
            renderRow={(shelf, index) => (
              <ShownShelf onEdit={() => openForm(shelf)} place={index + 1} shelf={shelf} />
            )}
            rows={shown}
            style={styles.scrollArea}
          >
            {hidden.length > 0 && (
              <>
                <Text style={[styles.caption, styles.hiddenCaption]}>{props.hiddenTitle}</Text>
                {hidden.map(shelf => (
                  <HiddenShelf key={shelf.node.id} onEdit={() => openForm(shelf)} shelf={shelf} />
                ))}
              </>
            )}
          </SortableList>
          <View style={[styles.column, styles.button]}>
            <ThemeButton onPress={() => openForm()} text={props.addText} wide />
          </View>
        </>
      ) : (
        <Loading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  column: COLUMN,
  captions: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingBottom: 8,
    paddingHorizontal: 20,
    paddingTop: 10,
  },
  caption: TEXTS.group,
  scrollArea: { flex: 1 },
  list: { paddingBottom: 20, paddingTop: 20 },
  row: { ...LINED_ROW, backgroundColor: 'white', minHeight: 54, paddingLeft: 20 },
  label: { alignItems: 'center', alignSelf: 'stretch', flex: 1, flexDirection: 'row' },
  place: { ...TEXTS.label, color: TEXT_SOFT, width: 32 },
  name: { ...TEXTS.name, ...FILLS_ROW },
  hiddenCaption: {
    borderBottomColor: LINE_GRAY,
    borderBottomWidth: 1,
    marginTop: 25,
    paddingBottom: 8,
    paddingHorizontal: 20,
  },
  hiddenName: { color: TEXT_SOFT },
  edit: { ...TEXTS.action, paddingHorizontal: 20 },
  button: { paddingBottom: 20, paddingHorizontal: 20 },
});
