import library from 'scorm-again/min?raw';

import { source } from './runtime.page';

export const RUNTIME_SCRIPT = `${library}\n(function () {\n${source}\n})();\n`;
