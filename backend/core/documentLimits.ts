import {
  type FieldNode,
  GraphQLError,
  Kind,
  type SelectionSetNode,
  type ValidationContext,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';

/** The application's largest document asks for a tenth of this. */
const MOST_FIELDS = 1000;

/** How long the server may be busy with one document, in milliseconds for a household that has a lot. */
const MOST_MILLISECONDS = 1000;
const USUAL_MILLISECONDS = 10;

/** What takes longer: it searches long tables, hashes a password, or sends a mail. */
const MILLISECONDS: Record<string, number | undefined> = {
  allProducts: 20,
  closestStoreLocation: 50,
  filteredRecipeSet: 80,
  findStoreLocationsByZipCode: 50,
  householdPurchases: 50,
  planCategoryPastPurchases: 50,
  shoppingCarts: 50,
  storeLocations: 50,
  userRecipes: 50,

  importRecipe: 200,
  loginUser: 200,
  passwordResetCodeRequest: 200,
  registerUser: 200,
  resetPassword: 400,
  updateUser: 200,
  // One mail at a time.
  resetPasswordRequest: MOST_MILLISECONDS / 2 + 1,
};

const MOST_TOKENS = 5000;

export const TOO_MUCH = 'This asks for too much at once';

/** Every query and mutation counts, also the same one under many names. */
function timeLimit(context: ValidationContext) {
  const schema = context.getSchema();
  const roots = [schema.getQueryType(), schema.getMutationType()];
  let milliseconds = 0;
  return {
    Field({ name }: FieldNode) {
      if (!roots.some(root => root === context.getParentType())) return;
      milliseconds += MILLISECONDS[name.value] ?? USUAL_MILLISECONDS;
    },
    Document: {
      leave() {
        if (milliseconds > MOST_MILLISECONDS) context.reportError(new GraphQLError(TOO_MUCH));
      },
    },
  };
}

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
          : Number(selection.kind === Kind.FIELD) + fieldsOf(selection.selectionSet)),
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
    addValidationRule(timeLimit);
  },
};
