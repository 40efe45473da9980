import { Ins } from '#core';
import { WND } from '#game';
import { WndOpenDataDraw } from '#late';
import type { FriendRankSkin } from '#types';

const text = (val: string, x: number, y: number, style: object = {}) => ({
    type: 1,
    val,
    x,
    y,
    textAlign: 'center',
    font: '24px Arial',
    lineWidth: 2,
    strokeStyle: '',
    fillStyle: '#824C11',
    ...style,
});

/** The host fills in what stands in `${...}`. */
const rankLayout = () => ({
    elements: [text('${curPage} / ${totalPage}', 330, 790, { font: '22px Arial', fillStyle: '#5C3000' })],
    repeat: {
        width: 660,
        height: 101,
        dtY: 10,
        elements: [
            text('第${id}名', 89, 42),
            { type: 2, val: '${data.avatarUrl}', x: 167, y: 15, width: 75, height: 75, circle: true },
            text('${data.nickname}', 319, 42),
            text('${data.battlepower}', 445, 40, { textAlign: 'start', strokeStyle: '#824C11', fillStyle: '#FFF97E' }),
        ],
    },
});

/** The platform friends by battle power. The host draws the list and knows its page. */
export class WndXYXRank extends WndOpenDataDraw<FriendRankSkin> {
    static get Ins(): WndXYXRank {
        return Ins(WndXYXRank);
    }
    static wnd = { id: WND.friendRank, skin: 'FriendRankSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('up_page', () => this.postMessage({ command: 'prepage' }));
        this.AddEvt('down_page', () => this.postMessage({ command: 'nextpage' }));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.updOpenDataImg(this.curSkin.rankInfo, 'rank', { key: 'battlepower', uiInfo: rankLayout() });
    }
}
