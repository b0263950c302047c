export interface Course {
  /** The SCORM version that the package's manifest names. */
  version: '1.2' | '2004';
  title: string;
  pages: { heading: string; paragraphs: string[] }[];
  /** `right` is the index of the right choice. */
  questions: { id: string; text: string; choices: string[]; right: number }[];
}

const passwords: Course = {
  version: '1.2',
  title: 'Passwords and phishing',
  pages: [
    {
      heading: 'One password, one door',
      paragraphs: [
        'Your Tindral password opens the till, the stock system and the club database. Use it nowhere else.',
        'Four unrelated words are easier to remember than a short jumble, and much harder to guess.',
      ],
    },
    {
      heading: 'Spotting the bait',
      paragraphs: [
        'A phishing message wants you to hurry: a parcel is held, an account will close, the director needs gift cards.',
        'Check the sender’s full address, and never sign in through a link that you did not ask for.',
      ],
    },
    {
      heading: 'If you clicked',
      paragraphs: ['Change your password and call the service desk. Nobody is blamed for reporting early.'],
    },
  ],
  questions: [
    {
      id: 'strongest-password',
      text: 'Which password is the strongest?',
      choices: ['Tindral2026!', 'otter lantern gravel plum'],
      right: 1,
    },
    {
      id: 'urgent-link',
      text: 'A message says that your account closes in an hour. What do you do?',
      choices: ['Report it to the service desk', 'Sign in through its link'],
      right: 0,
    },
  ],
};

const customerData: Course = {
  version: '2004',
  title: 'Customer data at the till',
  pages: [
    {
      heading: 'Ask for less',
      paragraphs: [
        'A sale needs no name and no address. Ask for them only for a delivery, a repair or a club card.',
        'Say what the data is for before you type it in.',
      ],
    },
    {
      heading: 'Mind the queue',
      paragraphs: ['Others can hear and see. Let customers type their own email address on the card reader.'],
    },
    {
      heading: 'Paper counts too',
      paragraphs: ['Fitting notes and repair slips go in the locked drawer, and in the shredder afterwards.'],
    },
  ],
  questions: [
    {
      id: 'cash-sale',
      text: 'What do you need to record for a cash sale?',
      choices: ['Nothing about the customer', 'Name and postcode'],
      right: 0,
    },
    {
      id: 'repair-slip',
      text: 'Where does a finished repair slip go?',
      choices: ['In the paper bin', 'In the shredder'],
      right: 1,
    },
  ],
};

const breaches: Course = {
  version: '1.2',
  title: 'Reporting a data breach',
  pages: [
    {
      heading: 'The first hour',
      paragraphs: ['A lost tablet or a misdirected email is a breach. Tell your store manager at once.'],
    },
  ],
  questions: [
    {
      id: 'lost-tablet',
      text: 'The stock tablet is missing. When do you report it?',
      choices: ['At once', 'If it has not turned up by Friday'],
      right: 0,
    },
  ],
};

const onTheMove: Course = {
  version: '2004',
  title: 'Working safely on the move',
  pages: [
    {
      heading: 'Trains and trade fairs',
      paragraphs: ['Lock your screen when you stand up, and prefer your phone’s hotspot to open Wi-Fi.'],
    },
  ],
  questions: [
    {
      id: 'network',
      text: 'Which network do you use at a trade fair?',
      choices: ['The hall’s open Wi-Fi', 'My phone’s hotspot'],
      right: 1,
    },
  ],
};

/** By step id. 11003 and 11004 stand in for the standards that only play online. */
export const courses: Partial<Record<number, Course>> = {
  11001: passwords,
  11002: customerData,
  11003: breaches,
  11004: onTheMove,
  12202: customerData,
};
