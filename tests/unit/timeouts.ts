import { configure } from '@testing-library/react-native';

// Generous timeouts for busy machines.
configure({ asyncUtilTimeout: 20_000 });
jest.setTimeout(60_000);
