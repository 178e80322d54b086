/** A template for a line about a record of the server. A field that the record lacks reads "?". */
export const told = (words: TemplateStringsArray, ...fields: unknown[]): string =>
  String.raw({ raw: words }, ...fields.map(field => field ?? '?'));
