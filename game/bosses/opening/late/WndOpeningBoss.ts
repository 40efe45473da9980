import { TouchEvent } from '#engine';
import { Observer } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    clockText,
    DAY_SECONDS,
    EVT_ACTIVITY_MAPS,
    EVT_SERVER_DAY,
    FormatDDHHMM_CN,
    getDayLeftTime,
    MainCommon,
    OPENING_BOSS_DAYS,
    s_gift,
    s_map,
    s_map_ele,
    SECOND_MS,
    ui,
    VQAttrObserver,
} from '#game';
import { WndDailyAchieveGiftBase } from '#late';
import type { OpeningBossRowSkin, OpeningBossSkin } from '#types';

interface BossEntry {
    map: number;
    title: string;
    isShown: boolean;
    isDone: boolean;
    isLit: boolean;
    select(): void;
}

/** A row of bosses of which one is due. */
export abstract class WndOpeningBoss<S> extends WndDailyAchieveGiftBase<S> {
    /** Activity type of the bosses. */
    protected abstract readonly type: number;
    protected abstract get page(): OpeningBossSkin | null | undefined;
    /** The boss that is due, 0 for none. */
    protected abstract get due(): number;
    protected abstract titleOf(n: number): string;
    protected abstract isDone(map: number): boolean;
    /** Why the shown boss can't be fought; empty if it can. */
    protected abstract get hindrance(): string;
    /** A free fight against the boss that is due waits. */
    protected abstract get isLit(): boolean;
    protected abstract onFight(): void;

    protected shown = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.page?.fight, this.onFight, this);
        ui.InitList(this.page?.list, [], OpeningBossTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.shown = 0;
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.showDue);
        this.every(SECOND_MS, this.tick);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { page } = this,
            maps = s_map.Ins.GetMapArr(this.type).map(([id]) => id as number);
        if (!page || !maps.length) return;
        this.shown ||= this.due || maps[0];
        const map = s_map.Ins.Query(this.shown)!,
            elements = s_map_ele.Ins.Query(this.shown),
            { hindrance } = this;
        const entries = maps.map((id, i): BossEntry => ({
            map: id,
            title: this.titleOf(i + 1),
            isShown: id === this.shown,
            isDone: this.isDone(id),
            isLit: id === this.due && this.isLit,
            select: () => this.show(id),
        }));
        ui.SetListData(page.list, entries, this.type, maps.indexOf(this.shown));
        MainCommon.SetMerBody(page.boss_ani, map.boss_show_id);
        ui.SetText(page.boss_lev, map.name);
        MainCommon.ShowEle(page, 0, elements?.eleType1 ?? 0, elements?.eleVal1 ?? 0);
        MainCommon.ShowEle(page, 1, elements?.eleType2 ?? 0, elements?.eleVal2 ?? 0);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map.boss_show_gift), page, 'item_');
        ui.SetText(page.state, hindrance);
        ui.ShowCtrl(page.overG, !!hindrance);
        ui.ShowCtrl(page.fightG, !hindrance);
        this.tick();
    }

    private showDue(): void {
        this.shown = 0;
        this.OnUpdateUI();
    }

    private show(map: number): void {
        this.shown = map;
        this.OnUpdateUI();
    }

    private tick(): void {
        const left = getDayLeftTime(OPENING_BOSS_DAYS);
        ui.SetText(this.page?.left_time, left > DAY_SECONDS ? FormatDDHHMM_CN(left) : clockText(left));
    }
}

class OpeningBossTbl extends BaseItemRenderer<OpeningBossRowSkin, BossEntry> {
    static skin = 'OpeningBossRowSkin';

    override OnCreateTbl(): void {
        ui.AddEvt(this, TouchEvent.TAP, () => this.data.select(), this);
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        MainCommon.SetMerBody(parts.body, s_map.Ins.Query(data.map)?.boss_show_id ?? 0);
        ui.SetText(parts.title, data.title);
        ui.SetImg(parts.bg, data.isShown ? 'row_on_png' : 'row_png');
        ui.ShowCtrl(parts.got_flag, data.isDone);
        ui.ShowCtrl(parts.flag, data.isLit);
    }
}
