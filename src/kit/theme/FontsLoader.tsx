import { type PropsWithChildren, useEffect, useState } from 'react';

import iconFont from '#/fonts/icons/orvanta.ttf';
import { Loader } from '#/kit/feedback/Loader';

import { useCustomization } from './customization';
import { type FontFaceMap, getDefaultFont, getFaceMap, loadFonts } from './fonts';

const LOADING_LIMIT = 3000;

const getStartFaces = (family: string): FontFaceMap => ({
  ...getFaceMap(family),
  ...getFaceMap(getDefaultFont()),
  icon: iconFont,
});

/** Loads the company's font, the default one and the icons. True until they have loaded or timed out. */
export function useStartFontsLoading() {
  const { font } = useCustomization();
  const [faces] = useState(() => getStartFaces(font));
  const [isLoading, setIsLoading] = useState(true);

  useEffect(() => {
    const finish = () => setIsLoading(false);
    const timer = setTimeout(finish, LOADING_LIMIT);
    void loadFonts(faces).then(finish);
    return () => clearTimeout(timer);
  }, [faces]);

  return isLoading;
}

export function FontsLoader({ children }: PropsWithChildren) {
  return useStartFontsLoading() ? <Loader /> : children;
}
