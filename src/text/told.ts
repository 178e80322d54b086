/** A line about a record of the server; a field that the record lacks reads "?". */
export const told = (words: TemplateStringsArray, ...fields: unknown[]): string =>
  String.raw({ raw: words }, ...fields.map(field => field ?? '?'));
