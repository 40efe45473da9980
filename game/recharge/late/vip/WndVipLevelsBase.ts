import { HorizontalLayout, type TextRun } from '#engine';
import { UIMgr } from '#core';
import { BaseItemRenderer, MainCommon, s_gift, ui, WND, WndBase, type s_gift_item } from '#game';
import { GetTblTxt } from '#late';
import type { VipHeadSkin, VipLevelsSkin, VipLevelTblSkin } from '#types';
import { TEXT } from '#texts';

/** How many levels stand before the one on display, when the list scrolls to it. */
const LEVELS_BEFORE = 2;

/** A row of the levels' list. */
interface LevelRow {
    name: string;
    /** What the level is advertised with. */
    prize: string;
    isShown: boolean;
    isDue: boolean;
    choose: () => void;
}

/** What a level's gift looks like now. */
export interface GiftState {
    gift: readonly s_gift_item[];
    isDue: boolean;
    isTaken: boolean;
    /** Text that says what comes first. */
    refusal: number | false;
}

/** The levels of a VIP ladder, one of them with what it asks for, grants and gives. */
export abstract class WndVipLevelsBase extends WndBase<VipLevelsSkin> {
    /** The level on display; 0 lets the next opening choose. */
    private shown = 0;
    /** The level to which the list has scrolled, or that was tapped in it. */
    private inSight = 0;
    /** The level whose rights stand there. */
    private described = 0;

    protected abstract readonly levels: readonly number[];
    /** The level whose gift comes next. */
    abstract getFirstCanGetLev(): number;
    /** The ladder's name for a level: on its button, and in full. */
    protected abstract readonly names: readonly [short: number, full: number];
    protected abstract showHead(head: VipHeadSkin | undefined): void;
    protected abstract condition(level: number): string;
    protected abstract rights(level: number): TextRun[];
    protected abstract levelGift(level: number): GiftState;
    protected abstract takeLevelGift(level: number): void;
    /** Goes to where the ladder is climbed. */
    protected abstract climb(): void;

    openFor(_parent: unknown = null, level = 0): void {
        this.shown = level;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    get ShowVip(): number {
        return this.shown;
    }
    set ShowVip(level: number) {
        this.shown = level;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], VipTbl, Object.assign(new HorizontalLayout(), { gap: 6 }));
        this.AddEvt('last', () => (this.ShowVip -= 1));
        this.AddEvt('next', () => (this.ShowVip += 1));
        this.AddEvt('charge', this.climb);
        this.AddClickCTEvt('get', () => this.takeLevelGift(this.shown), this, 500);
        this.AddEvt('txt', () => ui.openFor(WND.vipLevelText, this.rights(this.shown)));
    }

    override OnInit(): void {
        super.OnInit();
        this.inSight = 0;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, levels } = this;
        if (!skin) return;
        if (!levels.includes(this.shown)) this.shown = this.getFirstCanGetLev();
        const level = this.shown,
            { gift, isDue, isTaken, refusal } = this.levelGift(level);
        this.showHead(skin.head);
        ui.SetListData(
            skin.list,
            levels.map(it => ({
                name: ui.text(this.names[0], it),
                prize: GetTblTxt(this.levelGift(it).gift),
                isShown: it === level,
                isDue: this.levelGift(it).isDue,
                choose: () => (this.ShowVip = this.inSight = it),
            })),
        );
        if (level !== this.inSight) ui.ScrollListTo(skin.list, Math.max(0, levels.indexOf(level) - LEVELS_BEFORE));
        this.inSight = level;
        ui.SetStr(skin.vip_show, this.names[1], level);
        ui.SetText(skin.vip_show_money, this.condition(level));
        ui.ShowCtrl(skin.last, level > levels[0]);
        ui.ShowCtrl(skin.next, level < levels.at(-1)!);
        MainCommon.ShowGiftAuto(gift, skin, 'item');
        ui.SetBtnText(skin.get, ui.text(isDue ? TEXT.claimAchievementAward : TEXT.goToVipSource));
        ui.ShowCtrl(skin.get, !isTaken);
        ui.toggleAbleShow(skin.get, !refusal, refusal || 0);
        ui.ShowCtrl(skin.get_flag, isDue && !refusal);
        ui.ShowCtrl(skin.received, isTaken);
        ui.SetRichText(skin.desc, this.rights(level));
        if (level !== this.described) ui.SetScrollY(skin.ctrl_sc, 0);
        this.described = level;
        this.showDaily(skin);
    }

    /** Only the free ladder has a gift of the day. */
    protected showDaily(skin: VipLevelsSkin): void {
        ui.showInLayout(skin.daily_g, false);
    }

    protected static giftOf(id: number): readonly s_gift_item[] {
        return s_gift.Ins.QueryImm(id);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.shown = this.inSight = 0;
    }
}

class VipTbl extends BaseItemRenderer<VipLevelTblSkin, LevelRow> {
    static skin = 'VipLevelTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('rbt', () => this.data.choose());
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.lev, data.name);
        ui.SetText(parts.prize, data.prize);
        ui.ShowCtrl(parts.on, data.isShown);
        ui.ShowCtrl(parts.flag, data.isDue);
    }
}
