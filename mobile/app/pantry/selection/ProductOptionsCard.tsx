import { Component } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { logError } from '../../core/logging/log';
import { THEME_GREEN } from '../../core/theme/colors';
import { screen } from '../../platform/screen/screen';
import { ProductOptionsCardsButtons } from './ProductOptionsCardsButtons';
import type { OpenProductOptionsCard, SelectItems } from './productOptionsCards';

const DEFAULT_TIMEOUT_MILLIS = 5000;
const MOVES_MS = 250;
const TRAVEL = 40;

type Props = { options: OpenProductOptionsCard; onClose: (id: string) => void };

/** The green bar at the bottom of the window, with the actions for the selected products. */
export class ProductOptionsCard extends Component<Props> {
  private presence = new Animated.Value(0);
  private timer?: ReturnType<typeof setTimeout>;
  private isGone = false;

  componentDidMount() {
    this.isGone = false;
    if (this.props.options.timeout) this.resetTimeout(true);
    this.moveTo(1);
  }

  componentWillUnmount() {
    this.isGone = true;
    this.stopTimeout();
  }

  private moveTo = (toValue: number) =>
    new Promise<void>(arrived => {
      Animated.timing(this.presence, {
        toValue,
        duration: MOVES_MS,
        useNativeDriver: true,
      }).start(() => arrived());
    });

  private stopTimeout = () => {
    clearTimeout(this.timer);
    this.timer = undefined;
  };

  private resetTimeout = (force = false) => {
    if (!this.isGone && (force || this.timer !== undefined)) {
      this.stopTimeout();
      this.timer = setTimeout(this.close, DEFAULT_TIMEOUT_MILLIS);
    }
    return true;
  };

  private close = async (animated = true) => {
    const { options } = this.props;
    try {
      options.unselectAll?.();
      if (animated) await this.moveTo(0);
    } catch (error) {
      logError(error);
    }
    // In the meantime, the screen may have closed this card and opened another one with the same
    // id.
    if (this.isGone) return;
    if (this.props.options === options) this.props.onClose(options.id);
    else this.moveTo(1);
  };

  private selectItems: SelectItems = (...items) => this.props.options.selectItems?.(...items);

  render() {
    const { presence } = this;
    const translateY = presence.interpolate({ inputRange: [0, 1], outputRange: [TRAVEL, 0] });
    return (
      <Animated.View
        accessibilityRole="toolbar"
        style={[styles.bar, { opacity: presence, transform: [{ translateY }] }]}
        testID="product-options-card"
      >
        <ProductOptionsCardsButtons
          onClose={this.close}
          options={this.props.options}
          resetTimeout={this.resetTimeout}
          selectItems={this.selectItems}
          stopTimeout={this.stopTimeout}
        />
      </Animated.View>
    );
  }
}

const styles = StyleSheet.create({
  bar: {
    backgroundColor: THEME_GREEN,
    bottom: 0,
    boxShadow: '0 -4px 16px rgba(16, 24, 40, 0.12)',
    left: 0,
    paddingBottom: screen.bottomInset,
    position: 'absolute',
    right: 0,
  },
});
