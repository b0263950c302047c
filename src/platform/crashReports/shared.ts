type NoteData = Record<string, unknown>;

const isAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^(\w+:\/)?\//.test(value);

/** Query strings may contain access tokens. */
const withoutParameters = (data: NoteData): NoteData =>
  Object.fromEntries(
    Object.entries(data)
      .filter(([name]) => name !== 'http.query' && name !== 'http.fragment')
      .map(([name, value]) => [name, isAddress(value) ? value.replace(/[?#].*/s, '') : value]),
  );

type Note = { data?: NoteData };

/** The SDK records request and page URLs automatically. */
export const cleanNote = <Kept extends Note>(note: Kept): Kept =>
  note.data ? { ...note, data: withoutParameters(note.data) } : note;

export const cleanReport = <Report extends { breadcrumbs?: Note[] }>(report: Report): Report => ({
  ...report,
  breadcrumbs: report.breadcrumbs?.map(cleanNote),
});
