/** Names of what rows of tiles do with spare height. */
export class RowAlign {
    static readonly TOP: string = 'top';
    static readonly JUSTIFY_USING_GAP: string = 'justifyUsingGap';
    static readonly JUSTIFY_USING_HEIGHT: string = 'justifyUsingHeight';
}
