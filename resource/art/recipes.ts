import { icons } from './icons';
import { marks } from './marks';
import { standin } from './standin';
import { ui } from './ui';

/** Drawings made by code: many variants of few shapes. Each group becomes one sheet. */
export const recipes: { pictures: Record<string, () => Record<string, string>>; standin: (name: string) => string } = {
    pictures: { ui, marks, icons },
    standin,
};
