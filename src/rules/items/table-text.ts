/** A shipped table is its records as JSON with a full stop between them, so no record holds one. */
export const readRecords = <Row>(text: string): readonly Row[] => text.split('.').map(row => JSON.parse(row));
