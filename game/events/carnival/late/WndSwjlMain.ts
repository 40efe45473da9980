import { Ins } from '#core';
import { FLAG, WND } from '#game';
import { CARNIVAL, WndPageHub, type HubPage } from '#late';
import { TEXT } from '#texts';

const PAGES: readonly [page: number, label: string, icon: string, wnd: number][] = [
    [CARNIVAL.login, '豪禮三選', 'act_day_png', WND.carnivalLoginGifts],
    [CARNIVAL.recharge, '每日超值', 'act_first_png', WND.carnivalRecharge],
    [CARNIVAL.challenge, '試煉挑戰', 'act_arena_png', WND.carnivalChallenge],
    [CARNIVAL.lottery, '嘉年華轉盤', 'entry_wheel_png', WND.carnivalLottery],
    [CARNIVAL.ranking, '抽獎排行', 'act_rank_png', WND.carnivalDrawRank],
];

/** The carnival of merged servers. All its pages are always there. */
export class WndSwjlMain extends WndPageHub {
    static get Ins(): WndSwjlMain {
        return Ins(WndSwjlMain);
    }
    static wnd = { id: WND.carnivalHub, skin: 'PageHubSkin', need_black: true };

    protected readonly title = TEXT.mergeCarnival;
    protected readonly pages = PAGES.map(([key, label, icon, wnd]): HubPage => ({ key, label, icon, wnd, dots: [[FLAG.swjl, key]] }));
}
