/** The page of the company's front site that shows a certificate. */
export const buildCertificateUrl = (frontUrl: string, id: number | string, accessToken: string | null) =>
  `${frontUrl}/CertificateAdministration/viewMobile/${id}?token=${accessToken}`;
