import type { Company } from '../data/companies';
import { languages } from '../data/languages';
import { application, applicationOfCompany } from '../http/access';
import { route } from '../http/router';

/** Finds a company by name, platform URL or custom domain, as users type them. */
const findCompany = (companies: Company[], typed: string) => {
  const host = typed.trim().toLowerCase();
  const [firstLabel] = host.split('.');
  return companies.find(({ ownDomain, subdomain }) => host === ownDomain || firstLabel === subdomain);
};

export const companyEndpoints = [
  route('GET', '/mobiles/getCompanyAuthInfos/:company', application, ({ companies, origin, param }) => {
    const company = findCompany(companies, param('company'));
    if (!company) return { code: 201, message: [] };
    return {
      code: 200,
      message: company.signInMethods,
      subdomain: company.subdomain,
      sso_url: company.signInMethods.includes('sso') ? `${origin}/front/SigninSaml/login/mobile` : null,
      front_url: `${origin}/front`,
      partnerId: company.partnerId,
      customization: company.customization,
    };
  }),
  route('GET', '/companies/getCompanyInfos', applicationOfCompany, ({ company }) => ({
    company: { id: company.id, name: company.name, subdomain: company.subdomain },
    infos: { companyId: company.id },
    plans: { name: 'Enterprise', endDate: '2031-12-31 00:00:00' },
    versions: { platform: '2026.4' },
    settings: company.settings,
    ldaps: {},
  })),
  route('GET', '/languages', application, () => languages),
];
