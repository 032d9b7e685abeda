import { Component, type ReactNode } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { SecondTapCatcher } from '../../components/buttons/SecondTapCatcher';
import { getPurchaseCircle } from '../../components/pictures/purchaseCircle';
import { TransparentImagePercent } from '../../components/pictures/TransparentImagePercent';
import { WaitingMark } from '../../components/waiting/WaitingMark';
import { openSheetAbove } from '../../core/sheets';
import { LINE_GRAY, THEME_GREEN } from '../../core/theme/colors';
import { besideText, TEXTS } from '../../core/theme/texts';
import { getTimeAgo } from '../../core/utils/freshness';
import { getImage, showProductUploadButton } from '../../core/utils/images';
import { UploadProductImageButton } from '../../products/components/UploadProductImageButton';
import { isInStock, type PurchaseEdge, type PurchaseRecord } from '../../products/purchaseRecord';
import { cacheIdOf } from '../catalog/cachedPurchases';
import { useCurrentPurchase } from '../catalog/useCurrentPurchase';
import { hasChanged } from '../hasChanged';
import { EditPurchaseItemModal } from './EditPurchaseItemModal';
import { PurchaseAddToShoppingListButton } from './PurchaseAddToShoppingListButton';
import {
  PurchaseQuantityButtons,
  type PurchaseQuantityButtonsProps,
} from './PurchaseQuantityButtons';

const PICTURE_SIZE = besideText(70);

type Props = Pick<PurchaseQuantityButtonsProps, 'undoText' | 'onRemoveReplace' | 'afterRemove'> & {
  purchase: PurchaseEdge;
  productName?: string | null;
  largeImageFile?: string | null;
  /** The width and height of the picture. The position of the circle depends on it. */
  imageWidth?: number;
  additionalCircleStyle?: ViewStyle;
  /** Shows the purchase's age under the name. */
  expirationText?: boolean;
  /** Used-up purchases get a button that adds them to the shopping list. */
  addToShoppingList?: boolean;
  hideQuantityButtons?: boolean;
  /** Replaces the buttons. */
  renderButtons?: () => ReactNode;
  /** Replaces the name. */
  CustomText?: ReactNode;
  /** Renders whenever the parent does, even if this row's data haven't changed. */
  alwaysUpdate?: boolean;
  /** Called when the row is pressed, instead of the usual actions. */
  onOpen?: (purchase: PurchaseEdge) => void;
  /** Offers to take a photo if the product has none. */
  uploadImage?: boolean;
  onUploadImage?: () => void;
  /** Opens the sheet with which the purchase is edited. By default, open sheets stay below it. */
  openSheet?: (sheet: ReactNode) => void;
  noBorder?: boolean;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
};

const quantityLeft = (purchase: PurchaseRecord) =>
  isInStock(purchase) ? (purchase.availableQuantity ?? 0) : 0;

const getAge = ({ purchaseDate, recordedAt }: PurchaseRecord) => {
  const { value, text } = getTimeAgo(purchaseDate ?? recordedAt ?? '');
  return Number.isNaN(value) ? '' : `${value} ${text.toLowerCase()}`;
};

/**
 * A purchase in a list. The list must read its data from the cache, so that the row stays up to
 * date.
 */
export class PurchaseRow extends Component<Props> {
  shouldComponentUpdate(next: Props) {
    const { purchase } = this.props;
    return (
      !!next.alwaysUpdate ||
      hasChanged(this.props, next) ||
      hasChanged(purchase.node, next.purchase.node)
    );
  }

  private get inStock() {
    return isInStock(this.props.purchase.node);
  }

  private get quantity() {
    return quantityLeft(this.props.purchase.node);
  }

  private onOpen = () => {
    const { purchase, onOpen, openSheet = openSheetAbove } = this.props;
    if (onOpen) onOpen(purchase);
    else openSheet(<EditPurchaseItemModal purchase={purchase.node} />);
  };

  private get offersUpload() {
    const { purchase, largeImageFile, uploadImage } = this.props;
    return !!uploadImage && showProductUploadButton(purchase.node.product, largeImageFile);
  }

  private renderImage() {
    const { purchase, largeImageFile, imageWidth = PICTURE_SIZE } = this.props;
    return (
      <View style={styles.pictureWithCircle}>
        {this.offersUpload ? (
          <UploadProductImageButton
            color={THEME_GREEN}
            onUpload={this.props.onUploadImage}
            product={purchase.node.product}
            small
            style={[styles.upload, { height: imageWidth - 5, width: imageWidth }]}
          />
        ) : (
          <TransparentImagePercent
            resizeMode="cover"
            source={{ uri: getImage(largeImageFile) }}
            style={[styles.picture, { height: imageWidth, width: imageWidth }]}
            visibleFraction={this.quantity}
          />
        )}
        {this.inStock &&
          getPurchaseCircle(purchase, imageWidth, this.quantity, this.props.additionalCircleStyle)}
      </View>
    );
  }

  private renderExpirationString() {
    const age = this.props.expirationText && getAge(this.props.purchase.node);
    return !!age && <Text style={styles.age}>{age}</Text>;
  }

  private renderButtons() {
    const { purchase, renderButtons, addToShoppingList } = this.props;
    const { undoText, onRemoveReplace, afterRemove } = this.props;
    if (renderButtons) return renderButtons();
    if (this.inStock) {
      return (
        <PurchaseQuantityButtons
          afterRemove={afterRemove}
          condense
          deleteTextButton
          onRemoveReplace={onRemoveReplace}
          purchase={purchase}
          undoText={undoText}
        />
      );
    }
    return (
      addToShoppingList && (
        <PurchaseAddToShoppingListButton condense key={purchase.node.id} purchase={purchase} />
      )
    );
  }

  render() {
    const { purchase, productName, CustomText } = this.props;
    const { hideQuantityButtons, addToShoppingList, noBorder, style } = this.props;
    const { inStock, offersUpload } = this;
    return (
      <View style={[styles.row, !noBorder && styles.bottomBorder, style]}>
        {/* iPhones' screen readers can't reach a button inside another one. */}
        {offersUpload && this.renderImage()}
        <Pressable accessibilityRole="button" onPress={this.onOpen} style={styles.opener}>
          {!offersUpload && this.renderImage()}
          {CustomText ?? (
            <View style={[styles.name, addToShoppingList && !inStock && styles.dimmed]}>
              <Text numberOfLines={2} style={[styles.title, this.props.titleStyle]}>
                {productName}
              </Text>
              {this.renderExpirationString()}
            </View>
          )}
          {!!purchase.node.id && <WaitingMark of={[cacheIdOf(purchase.node.id)]} />}
        </Pressable>
        {!hideQuantityButtons && <View style={styles.buttons}>{this.renderButtons()}</View>}
        {/* The button for the shopping list has taken the place of "REMOVE". */}
        {addToShoppingList && !inStock && <SecondTapCatcher />}
      </View>
    );
  }
}

/** Like `PurchaseRow`, but reads the purchase from the cache itself, including unsaved changes. */
export function PurchaseRowWithQuantity({ purchase, ...row }: Props) {
  return <PurchaseRow {...row} purchase={{ node: useCurrentPurchase(purchase.node) }} />;
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', paddingRight: 20, paddingVertical: 10 },
  bottomBorder: { borderBottomColor: LINE_GRAY, borderBottomWidth: 1 },
  opener: { alignItems: 'center', flex: 1, flexDirection: 'row' },
  // The padding belongs to this element, so that the circle can overlap the picture's corner.
  pictureWithCircle: { paddingLeft: 20 },
  picture: { borderRadius: 10 },
  // The circle would cover the end of a text in the middle.
  upload: { marginTop: 10, paddingRight: 16 },
  name: { flex: 1, marginLeft: 15 },
  dimmed: { opacity: 0.5 },
  title: { ...TEXTS.label, lineHeight: 18 },
  age: { ...TEXTS.detail, marginTop: 3 },
  buttons: { marginLeft: 6 },
});
