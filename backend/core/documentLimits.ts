import {
  type FieldNode,
  GraphQLError,
  type InlineFragmentNode,
  Kind,
  type SelectionSetNode,
  type ValidationContext,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';

/** The application's largest document asks for a tenth of this. */
const MOST_FIELDS = 1000;

/** How many usual fields cost as much: these search long tables, hash passwords, or send a mail. */
const COSTS: Record<string, number | undefined> = {
  closestStoreLocation: 50,
  findStoreLocationsByZipCode: 50,
  storeLocations: 50,
  storeConnectionLocations: 50,
  productPrices: 50,
  importRecipe: 200,
  loginUser: 200,
  registerUser: 200,
  updateUser: 200,
  passwordResetCodeRequest: 200,
  resetPassword: 400,
  resetPasswordRequest: 501,
};
const MOST_TOKENS = 5000;

export const TOO_MUCH = 'This asks for too much at once';

const costOf = (selection: FieldNode | InlineFragmentNode) =>
  selection.kind === Kind.FIELD ? (COSTS[selection.name.value] ?? 1) : 0;

/** Fields are counted as they are answered: a few fragments that name each other twice ask for millions. */
function fieldLimit(context: ValidationContext) {
  const inFragments = new Map<string, number>();

  function fieldsOfFragment(name: string) {
    const known = inFragments.get(name);
    if (known !== undefined) return known;
    // A fragment that contains itself is refused by another rule; here it only has to come to an end.
    inFragments.set(name, 0);
    const fields = fieldsOf(context.getFragment(name)?.selectionSet);
    inFragments.set(name, fields);
    return fields;
  }

  const fieldsOf = (set?: SelectionSetNode): number =>
    (set?.selections ?? []).reduce(
      (total, selection) =>
        total +
        (selection.kind === Kind.FRAGMENT_SPREAD
          ? fieldsOfFragment(selection.name.value)
          : costOf(selection) + fieldsOf(selection.selectionSet)),
      0,
    );

  return {
    OperationDefinition({ selectionSet }: { selectionSet: SelectionSetNode }) {
      if (fieldsOf(selectionSet) > MOST_FIELDS) {
        context.reportError(new GraphQLError(TOO_MUCH));
      }
    },
  };
}

/** Keeps one document from making everyone else wait. */
export const documentLimits: Plugin = {
  onParse({ parseFn, setParseFn }) {
    setParseFn((source, options) => parseFn(source, { ...options, maxTokens: MOST_TOKENS }));
  },
  onValidate({ addValidationRule }) {
    addValidationRule(fieldLimit);
  },
};
