import '#/platform/gestures';

import { appEntry } from '#/root/app/appEntry';

appEntry();
