import 'react-native-gesture-handler';

import { appEntry } from '#/root/app/appEntry';

appEntry();
