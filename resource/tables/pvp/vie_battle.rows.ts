import type { Rows } from '../rows';

/** The altar that everybody may hold at once. */
export default { s_vie_battle: [[255, '眾生祭壇', 2, 0, 1531, 'altar_1_png', 5]] } satisfies Rows;
