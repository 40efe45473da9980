import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** The icon of a look card. */
export class s_fashion_icon_item extends RowOf({
    id: 0,
    /** Where the icon depends on the job, what the pictures' names begin with. */
    imageBoy: '',
    imageGirl: '',
    scaleIcon: 0,
    scaleMode: 0,
    tranX: 0,
    tranY: 0,
    isJob: false,
}) {}

export class s_fashion_icon extends KeyTable(s_fashion_icon_item) {
    static get Ins(): s_fashion_icon {
        return Ins(s_fashion_icon);
    }

    getIcon(id: number, girl = false): string | undefined {
        const row = this.Query(id);
        return (girl && row?.imageGirl) || row?.imageBoy;
    }
}
