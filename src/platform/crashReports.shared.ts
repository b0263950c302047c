type NoteData = Record<string, unknown>;

const isAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^(\w+:\/)?\//.test(value);

/** The parameters of an address may be access tokens. */
const withoutParameters = (data: NoteData): NoteData =>
  Object.fromEntries(
    Object.entries(data)
      .filter(([name]) => name !== 'http.query' && name !== 'http.fragment')
      .map(([name, value]) => [name, isAddress(value) ? value.replace(/[?#].*/s, '') : value]),
  );

/** The service's client notes the addresses of requests and pages by itself. */
export const cleanReport = <Report extends { breadcrumbs?: { data?: NoteData }[] }>(
  report: Report,
): Report => ({
  ...report,
  breadcrumbs: report.breadcrumbs?.map(breadcrumb =>
    breadcrumb.data ? { ...breadcrumb, data: withoutParameters(breadcrumb.data) } : breadcrumb,
  ),
});
