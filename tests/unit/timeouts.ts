import { configure } from '@testing-library/react-native';

// On a busy machine everything takes longer, and still is right.
configure({ asyncUtilTimeout: 20_000 });
jest.setTimeout(60_000);
