/**
 * Provides the fixed people, boards, talks and reactions of the community. Entities group boards
 * through entityId, and boards group talks through boardId, so these ids must stay in step. Member
 * lists refer to people by id, including the colleagues numbered from 101 on. Direct messages use
 * the same structure, with one board of their own that holds a private talk for each group of
 * people.
 */
export interface Person {
  id: number;
  username: string;
  firstname: string;
  lastname: string;
  imgUrl: string;
  idrole?: number;
}

interface Board {
  id: number;
  entityId: number;
  name: string;
  picture?: string;
  general?: boolean;
  internal?: boolean;
  /** Everybody in the company unless given. */
  memberIds?: number[];
}

/**
 * A talk with isBoard set is the board's own talk; the others are named topics beside it.
 */
export interface Talk {
  id: number;
  boardId: number;
  name: string;
  isBoard?: boolean;
  isReadOnly?: boolean;
  partnerName?: string;
  /** Makes the talk private. */
  memberIds?: number[];
  createdAt?: number;
}

const DIRECT_ENTITY_ID = 5;
export const DIRECT_BOARD_ID = 51;

/**
 * The origin stays a placeholder in the data, so the pictures do not depend on the address the
 * sandbox runs on.
 */
export const picture = (name: string) => `{{origin}}/storage/pictures/${name}.jpg`;

/**
 * The position in this list decides the id, and boards and talks refer to those ids, so new names
 * belong at the end. Each line but the last must end in a comma and a space, or two names would
 * run together.
 */
const NAMES =
  'Ingrid Solberg, Callum Reid, Priya Nair, Mateo Álvarez, Hana Kobayashi, Owen Pritchard, Chloé Marchand, ' +
  'Kwame Mensah, Sofia Bianchi, Piotr Zieliński, Leila Haddad, Finn Gallagher, Astrid Nyström, Rohan Mehta, ' +
  'Elena Popescu, Declan Byrne, Yasmin Kaya, Lukas Gruber, Niamh Walsh, Diego Herrera, Mei Chen, Anders Dahl, ' +
  'Zofia Nowak, Samuel Adeyemi, Clara Vogel, Iain MacLeod, Noemi Horváth, Tariq Aziz, Greta Lindholm, Ben Carter';

/**
 * Matched by position, so only the first four colleagues have a role and idrole is undefined for
 * the rest.
 */
const ROLES = [8, 1, 5, 9];

/** Colleagues who fill the community but have no account to sign in with. */
export const colleagues = NAMES.split(', ').map((name, index): Person => {
  // Only the first two words of a name are used, so a third word would be lost.
  const [firstname = '', lastname = ''] = name.split(' ');
  // Lowercased but otherwise unchanged, so accents remain in the username.
  const username = `${firstname}.${lastname}`.toLowerCase();
  return { id: 101 + index, username, firstname, lastname, imgUrl: '', idrole: ROLES[index] };
});

export const entities = [
  { id: 1, name: 'Main boards' },
  { id: 2, name: 'My group boards' },
  { id: 3, name: 'My training boards' },
  { id: 4, name: 'My training path boards' },
  { id: DIRECT_ENTITY_ID, name: 'My direct messages' },
];

/**
 * Boards without a member list are open to everybody, whereas the two group boards name their
 * members.
 */
export const boards: Board[] = [
  { id: 11, entityId: 1, name: 'General', general: true },
  { id: 12, entityId: 1, name: 'Internal', internal: true },
  { id: 13, entityId: 1, name: 'Gear talk', picture: picture('tents-for-every-season') },
  {
    id: 21,
    entityId: 2,
    name: 'Store team Leeds',
    picture: picture('group-store'),
    memberIds: [42, 43, 44, 45, 102, 104, 106],
  },
  {
    id: 22,
    entityId: 2,
    name: 'First aiders',
    picture: picture('group-first-aid'),
    memberIds: [42, 43, 103, 108],
  },
  { id: 31, entityId: 3, name: 'Fitting a boot', picture: picture('fitting-a-boot') },
  { id: 41, entityId: 4, name: 'Your first season', picture: picture('welcome-to-tindral') },
  { id: DIRECT_BOARD_ID, entityId: DIRECT_ENTITY_ID, name: 'Direct messages' },
];

/**
 * Every board talk has the same name and the isBoard flag; the details come last and can add to
 * them or override them.
 */
const boardTalk = (id: number, boardId: number, details: Partial<Talk> = {}): Talk => ({
  id,
  boardId,
  name: 'Board',
  isBoard: true,
  ...details,
});

/**
 * The member list is required here, which makes every direct talk private. The name stays empty,
 * and the talks listed below have no creation time.
 */
export const directTalk = (id: number, memberIds: number[], createdAt?: number): Talk => ({
  id,
  boardId: DIRECT_BOARD_ID,
  name: '',
  memberIds,
  createdAt,
});

/**
 * Each board except the one for direct messages has exactly one board talk. Talk 205 is private
 * although its board is open, because it has its own member list.
 */
export const talks: Talk[] = [
  boardTalk(201, 11),
  boardTalk(202, 12, { isReadOnly: true }),
  boardTalk(203, 13),
  { id: 204, boardId: 13, name: 'Trail reports' },
  { id: 205, boardId: 13, name: 'Winter buying committee', memberIds: [42, 43, 101, 102] },
  { id: 206, boardId: 13, name: 'Ideas for spring' },
  boardTalk(211, 21),
  { id: 212, boardId: 21, name: 'Shift swaps' },
  boardTalk(213, 22),
  boardTalk(221, 31),
  { id: 222, boardId: 31, name: 'Ask the bootmaker', partnerName: 'Fjellsko' },
  boardTalk(231, 41),
  directTalk(241, [42, 43]),
  directTalk(242, [42, 44]),
  directTalk(243, [42, 101, 102]),
];

/** Faces, which even systems without an emoji font can draw. */
export const reactions = [0x1f600, 0x1f60d, 0x1f602, 0x1f62e, 0x1f60e, 0x1f60a, 0x1f609, 0x1f622].map(
  (code, index) => ({ id: index + 1, code_char: code }),
);
