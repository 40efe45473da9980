/** Names of what rows of tiles do with spare height. */
export class RowAlign {
    static readonly TOP = 'top';
    static readonly JUSTIFY_USING_GAP = 'justifyUsingGap';
    static readonly JUSTIFY_USING_HEIGHT = 'justifyUsingHeight';
}
