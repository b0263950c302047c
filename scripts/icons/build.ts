import { buildFont } from './font';

void buildFont();
