import { buildFont } from './font';
import { buildImages } from './images';

void buildFont().then(buildImages);
