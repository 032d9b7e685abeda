import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Component, type ReactNode } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  TouchableOpacity,
  View,
} from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { countsEachPress } from '../../platform/controls/strayPresses';

const ARROW_SCROLL_MS = 1000;
const NEAR_LEFT = 20;
const NEAR_RIGHT = 50;
/** Free space after the last child. */
const END_WIDTH = 100;

type Props = { children?: ReactNode };
type State = { leftReached: boolean; rightReached: boolean; fits: boolean };

/** A row that scrolls horizontally. The arrows at its ends scroll it by half its width. */
export class HorizontalArrowScrollView extends Component<Props, State> {
  state = { leftReached: true, rightReached: false, fits: false };

  private scrollView: { scrollTo: (place: { x: number; animated: boolean }) => void } | null = null;
  private width = 0;
  private contentWidth = 0;
  private offset = 0;
  private arrowScroll?: ReturnType<typeof setTimeout>;

  componentWillUnmount() {
    clearTimeout(this.arrowScroll);
  }

  /** Hides the arrow if everything fits, without the free space at the end. */
  private measured() {
    const fits = this.width > 0 && this.contentWidth - END_WIDTH <= this.width;
    if (fits !== this.state.fits) this.setState({ fits });
  }

  private scrollTo(offset: number) {
    clearTimeout(this.arrowScroll);
    this.arrowScroll = setTimeout(() => {
      this.arrowScroll = undefined;
    }, ARROW_SCROLL_MS);
    this.offset = offset;
    this.scrollView?.scrollTo({ x: offset, animated: true });
  }

  private goRight = () => {
    if (!this.contentWidth) return;
    const offset = Math.min(this.offset + this.width / 2, this.contentWidth);
    this.scrollTo(offset);
    const rightReached = offset + this.width >= this.contentWidth - END_WIDTH;
    this.setState({ leftReached: false, rightReached });
  };

  private goLeft = () => {
    if (!this.contentWidth) return;
    const offset = Math.max(this.offset - this.width / 2, 0);
    this.scrollTo(offset);
    this.setState({ leftReached: offset === 0, rightReached: false });
  };

  private onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (this.arrowScroll) return;
    const { x } = nativeEvent.contentOffset;
    this.offset = x;
    const { leftReached, rightReached } = this.state;
    const isAtRight = x + this.width + NEAR_RIGHT >= this.contentWidth;
    const isAtLeft = x <= NEAR_LEFT;
    if (!rightReached && isAtRight) this.setState({ rightReached: true, leftReached: false });
    else if (!leftReached && isAtLeft) this.setState({ leftReached: true, rightReached: false });
    else if (leftReached && !isAtLeft) this.setState({ leftReached: false });
    else if (rightReached && !isAtRight) this.setState({ rightReached: false });
  };

  private renderArrow = (side: 'left' | 'right', onPress: () => void) => (
    <TouchableOpacity
      accessibilityLabel={`Scroll ${side}`}
      accessibilityRole="button"
      activeOpacity={0.8}
      hitSlop={10}
      onPress={onPress}
      ref={countsEachPress}
      style={[styles.arrow, { [side]: 0 }]}
    >
      <FontAwesome color={TEXT_DARK} name={`angle-${side}`} size={18} />
    </TouchableOpacity>
  );

  render() {
    const { leftReached, rightReached, fits } = this.state;
    return (
      <View>
        <ScrollView
          horizontal
          onContentSizeChange={width => {
            this.contentWidth = width;
            this.measured();
          }}
          onLayout={({ nativeEvent }) => {
            this.width = nativeEvent.layout.width;
            this.measured();
          }}
          onScroll={this.onScroll}
          ref={scrollView => {
            this.scrollView = scrollView;
          }}
          scrollEventThrottle={10}
          showsHorizontalScrollIndicator={false}
          testID="scrolled-row"
        >
          {this.props.children}
          <View style={styles.end} />
        </ScrollView>
        {!leftReached && this.renderArrow('left', this.goLeft)}
        {!rightReached && !fits && this.renderArrow('right', this.goRight)}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  end: { width: END_WIDTH },
  arrow: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: 15,
    boxShadow: '0 2px 6px rgba(16, 24, 40, 0.24)',
    height: 30,
    justifyContent: 'center',
    marginHorizontal: 10,
    position: 'absolute',
    top: 2,
    width: 30,
  },
});
