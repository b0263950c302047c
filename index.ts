import 'react-native-gesture-handler';

import { appEntry } from '#/core/root/appEntry';

appEntry();
