type RequestData = Record<string, unknown>;

/** Addresses may carry access tokens behind their path. */
const withoutQuery = ({ url, ...data }: RequestData): RequestData => {
  delete data['http.query'];
  delete data['http.fragment'];
  return typeof url === 'string' ? { ...data, url: url.replace(/[?#].*/s, '') } : data;
};

/** The service's client notes the address of every request by itself. */
export const cleanReport = <Report extends { breadcrumbs?: { data?: RequestData }[] }>(
  report: Report,
): Report => ({
  ...report,
  breadcrumbs: report.breadcrumbs?.map(breadcrumb =>
    breadcrumb.data ? { ...breadcrumb, data: withoutQuery(breadcrumb.data) } : breadcrumb,
  ),
});
