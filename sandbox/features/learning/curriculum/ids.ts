/** A module's id is its training's id followed by one digit, a step's id by two. */
export const TRAINING = {
  fittingABoot: 101,
  listeningToCustomers: 102,
  ropeAndHarness: 103,
  tents: 104,
  firstAid: 105,
  fireSafety: 106,
  atTheTill: 107,
  readyForTheTrail: 108,
  readingTheWeather: 109,
  safeWithData: 110,
  welcome: 111,
  behindTheStore: 112,
  bootFitterExam: 113,
  returnsAndRepairs: 114,
  avalancheAwareness: 115,
  nextSeason: 116,
  summerSale: 117,
  leadingAShift: 118,
  storeLibrary: 119,
  productEncyclopaedia: 120,
  givingFeedback: 121,
  fittersRefresher: 122,
} as const;

export const CATEGORY = { products: 71, customers: 72, safety: 73, workingAtTindral: 74 } as const;

export const TRAINER = { jonas: 43, amina: 44, tomas: 45 } as const;
