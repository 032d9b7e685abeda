import {
  type DocumentNode,
  GraphQLError,
  Kind,
  type SelectionSetNode,
  type ValidationContext,
  validate,
  visit,
} from 'graphql';
import type { Plugin } from 'graphql-yoga';

/**
 * Each is compared with all others, which takes longer with the square of their number. The
 * application's largest document asks for less than half of this.
 */
const MOST_FIELDS = 400;

const MOST_TOKENS = 5000;

export const TOO_MUCH = 'This request is too large';

/**
 * Counts the fields as they will be answered, because a few fragments that use each other twice can
 * ask for millions.
 */
export function fieldLimit(context: ValidationContext) {
  const inFragments = new Map<string, number>();

  function fieldsOfFragment(name: string) {
    const known = inFragments.get(name);
    if (known !== undefined) return known;
    // Another rule refuses fragments that contain themselves. Here they must only not lead to an
    // endless loop.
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

/** The application's longest one has half of this. */
const LONGEST_NAME = 100;

/**
 * An answer repeats the names in its document for each row of a list, and some errors repeat them,
 * too.
 */
function withoutLongNames(document: DocumentNode) {
  visit(document, {
    Name({ value }) {
      if (value.length > LONGEST_NAME) throw new GraphQLError(TOO_MUCH);
    },
  });
  return document;
}

/** The same documents are sent again and again. */
const checked = new WeakSet<DocumentNode>();

/** Refuses documents that would keep the server busy for too long. */
export const documentLimits: Plugin = {
  onParse({ parseFn, setParseFn }) {
    setParseFn((source, options) =>
      withoutLongNames(parseFn(source, { ...options, maxTokens: MOST_TOKENS })),
    );
  },
  // Comes before all other rules: one of them compares each field with all others.
  onValidate({ params: { schema, documentAST }, setResult }) {
    if (checked.has(documentAST)) return;
    const errors = validate(schema, documentAST, [fieldLimit]);
    if (errors.length > 0) setResult(errors);
    else checked.add(documentAST);
  },
};
