/*
 * Serves a learner's custom fields and the small pages that some of those fields link to. The
 * fields need a signed-in learner, whereas the pages are open to anyone.
 */
import { anyone, signedIn } from '../../http/access';
import { page } from '../../http/page';
import { malformed, Refusal } from '../../http/refusal';
import { route } from '../../http/router';

/** The pages behind Kermoor's quick links: title and text. */
const PAGES: Record<string, [string, string]> = {
  timetable: ['Emploi du temps', 'Lundi, 9 h : navigation côtière, salle 12. Mardi, 14 h : météorologie.'],
  absences: ['Absences', 'Aucune absence ce semestre.'],
  platform: ['Kermoor Formation', 'Vos cours et vos supports.'],
  campus: ['Kermoor Campus', 'La vie du campus, les associations et le logement.'],
  mail: ['Messagerie', 'Aucun nouveau message.'],
  feedback: [
    'Nous sommes à votre écoute',
    'Une question ou une réclamation ? Nous répondons sous deux jours.',
  ],
};

/**
 * The last path segment of each link must be a key of PAGES, or the link ends in a 404. The list
 * also holds a field without a link and a plain value, so readers cannot assume that each choice
 * is a URL.
 */
const LINK_FIELDS = [
  { customfieldLabel: 'Lien_EdT', userChoice: '{{origin}}/front/services/timetable' },
  { customfieldLabel: 'Lien_Enquete', userChoice: '' },
  { customfieldLabel: 'Promotion', userChoice: '2027' },
  { customfieldLabel: 'Lien_Absences', userChoice: '{{origin}}/front/services/absences' },
];

export const dashboardEndpoints = [
  route('GET', '/customfields/getCustomfieldsForEntity/user/:id', signedIn, ({ learner, param }) => {
    // The path parameter is text, so the numeric id is converted before the strict comparison.
    if (param('id') !== String(learner.id)) throw malformed('A learner reads only their own custom fields');
    // Learners of other companies get an empty list, not an error.
    return learner.company === 'kermoor' ? LINK_FIELDS : [];
  }),
  route('GET', '/front/services/:name', anyone, ({ param }) => {
    const found = PAGES[param('name')];
    if (!found) throw new Refusal('There is no such page', { status: 404 });
    return page(found[0], `<p>${found[1]}</p>`);
  }),
];
