import type { Outfit } from './figures';

/** Everyone who walks the world, by the name of the look. */
export const PEOPLE: Record<string, Outfit & { size?: number }> = {
    swordman_male: { skin: '#ffe0c2', hair: '#4a3a78', style: 'knot', eye: '#3d6fe0', robe: '#4f7cff', sleeve: '#f2f6ff', trim: '#f2b943',
        pants: '#34448f', boot: '#8a4a22', cape: '#e0483a', weapon: 'sword', glow: '#8fd8ff', band: '#f2b943' },
    mage_female: { skin: '#ffe6d0', hair: '#f3a7cc', style: 'long', eye: '#a045d0', robe: '#b45fe0', sleeve: '#fbeaff', trim: '#ffe08a',
        pants: '#7a4aa0', boot: '#5a2a7a', weapon: 'staff', glow: '#7fe0ff', extra: 'flower' },
    archer_male: { skin: '#f7d2ae', hair: '#8a5226', style: 'short', eye: '#2b8f5a', robe: '#2fa57f', sleeve: '#e4f9ee', trim: '#ffe08a',
        pants: '#1d6a58', boot: '#6a4420', cape: '#1f7a64', weapon: 'bow', glow: '#b6f58a' },
    fairy_female: { skin: '#ffe9d8', hair: '#7fd0d8', style: 'tails', eye: '#2f9fc4', robe: '#ff9fb8', sleeve: '#fff4f6', trim: '#ffffff',
        pants: '#d8688a', boot: '#c04a72', weapon: 'fan', glow: '#ffb7d8', extra: 'flower' },
    guard_male: { skin: '#f0c49a', hair: '#39333f', style: 'short', eye: '#6a4a2a', robe: '#c0453a', sleeve: '#f5d9a8', trim: '#f2b943',
        pants: '#5a2a2a', boot: '#3f2c22', cape: '#7a1f24', weapon: 'spear', glow: '#ffb27a', band: '#d8e2f2' },
    monk_male: { skin: '#f5cfa6', hair: '#d8d2c4', style: 'short', eye: '#7a5a2a', robe: '#f09a2e', sleeve: '#fff0cf', trim: '#a8341f',
        pants: '#a8561a', boot: '#7a4a22', weapon: 'staff', glow: '#ffe27a', extra: 'beard' },
    fox_female: { skin: '#ffe6d2', hair: '#ff9a4a', style: 'long', eye: '#d6542a', robe: '#fff1e0', sleeve: '#fff9f0', trim: '#e2503a',
        pants: '#d0603a', boot: '#8a3a22', weapon: 'fan', glow: '#ffc27a', extra: 'ears' },
    shadow_male: { skin: '#ecd0c0', hair: '#2a2740', style: 'hood', eye: '#e0483a', robe: '#3a3560', sleeve: '#6a62a0', trim: '#c04a6a',
        pants: '#25213f', boot: '#1c1930', cape: '#c04a6a', weapon: 'sword', glow: '#ff8fb0' },
    axe_male: { skin: '#e8b88c', hair: '#b5452a', style: 'knot', eye: '#3a7a4a', robe: '#7a5a3a', sleeve: '#d8a86a', trim: '#f0c060',
        pants: '#4a3524', boot: '#33261a', weapon: 'axe', glow: '#ffd07a', band: '#2f8f4e' },
    moon_female: { skin: '#fff0e4', hair: '#e4e2f6', style: 'long', eye: '#5a6ae0', robe: '#5a6ad8', sleeve: '#eef0ff', trim: '#cfd8ff',
        pants: '#3a448f', boot: '#2f3670', cape: '#8fa0f0', weapon: 'sword', glow: '#d0e0ff', band: '#ffe9a3' },
    bandit_male: { skin: '#dba87a', hair: '#54422f', style: 'short', eye: '#5a3a1a', robe: '#8a7a4a', sleeve: '#c8b88a', trim: '#5a4a2a',
        pants: '#4f4a38', boot: '#33291c', weapon: 'axe', glow: '#ffe0a0', band: '#a8341f' },
    demon_king: { skin: '#c9a2f0', hair: '#a02a24', style: 'long', eye: '#ff5a3a', robe: '#4f2a52', sleeve: '#a83a58', trim: '#f2b943',
        pants: '#331838', boot: '#2a1430', cape: '#8a1f2a', weapon: 'axe', glow: '#ff7a5a', extra: 'horns', size: 1.55 },
};
