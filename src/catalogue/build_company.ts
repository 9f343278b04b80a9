import { currentCompany, isDesktopShell } from '../common';
import { traitsOfBrand } from './brand_traits';

/** This build is made for a brand with a program of its own. */
export const isCustomDriverBuild = traitsOfBrand(currentCompany).hasOwnProgram === true;

/** The brand that works made in this build carry; in a browser it is one name for all brands. */
export const cloudCompany = isDesktopShell || isCustomDriverBuild ? currentCompany : 'plx-web';
