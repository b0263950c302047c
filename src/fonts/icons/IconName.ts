import type { iconFontGlyphMap } from './iconFontGlyphMap';

export type IconName = (typeof iconFontGlyphMap.icons)[number]['properties']['name'];
