import { Component } from 'react';
import { Loading } from '../../components/common/Loading';
import { TryAgain } from '../../components/common/TryAgain';
import { logError } from '../../core/logging/log';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { readCategories, readProduct } from '../catalog/editedProduct';
import { ClassifyProductForm } from '../components/ClassifyProductForm';
import { CreationPage } from '../components/CreationPage';
import type { Categories, ClassifiedProduct } from '../useClassification';

const POLL_EVERY_MS = 1000;

type Props = ScreenProps<'CreateProductClassifyContainer'>;

type State = { classified?: [ClassifiedProduct, Categories]; pollFailed: boolean };

/** Lets the user set a product's category and ingredient. */
export default class CreateProductClassifyContainer extends Component<Props, State> {
  state: State = { pollFailed: false };

  private poll?: ReturnType<typeof setInterval>;

  componentDidMount() {
    this.startPoll();
  }

  componentWillUnmount() {
    this.stopPoll();
  }

  /** Reads the product repeatedly until the back end has found its category. */
  private startPoll = () => {
    this.setState({ pollFailed: false });
    this.poll = setInterval(this.readOnce, POLL_EVERY_MS);
    this.readOnce();
  };

  private stopPoll() {
    clearInterval(this.poll);
    this.poll = undefined;
  }

  private readOnce = async () => {
    const { poll } = this;
    try {
      const classified = await Promise.all([
        readProduct(this.props.route.params.node.product.id),
        readCategories(),
      ]);
      if (this.poll !== poll || !classified[0].category?.parent) return;
      this.stopPoll();
      this.setState({ classified });
    } catch (error) {
      if (this.poll !== poll) return;
      logError(error);
      this.stopPoll();
      this.setState({ pollFailed: true });
    }
  };

  private goBack = () => {
    if (isScreenOpen(this.props.route)) this.props.navigation.goBack();
  };

  private openProduct = () => {
    const { route } = this.props;
    if (!isScreenOpen(route)) return;
    this.goBack();
    const { id } = route.params.node.product;
    NavigationService.pushStack('ProductContainer', { node: { product: { id } } });
  };

  render() {
    const { classified, pollFailed } = this.state;
    if (classified) {
      const [product, categories] = classified;
      return (
        <ClassifyProductForm
          categories={categories}
          onBack={this.goBack}
          onDone={this.openProduct}
          product={product}
          refetch={this.props.route.params.refetch}
        />
      );
    }
    return (
      <CreationPage goBack={this.goBack} title="Classify Product">
        {pollFailed ? <TryAgain onPress={this.startPoll} /> : <Loading />}
      </CreationPage>
    );
  }
}
