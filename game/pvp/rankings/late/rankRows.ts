import { BaseItemRenderer, MainCommon, s_gift, ui } from '#game';
import type { RankDataInfo, s_pk_daypos_award_item } from '#late';
import type { CardRankRowSkin, RankAwardRowSkin, RankRowSkin } from '#types';
import { TEXT } from '#texts';

const MEDALS = 3;

/** A window whose rows are places of a ranking: it draws them, and knows what their buttons open. */
export interface RankWindow {
    showEntry(parts: Partial<RankRowSkin>, entry: RankDataInfo): void;
    showDetail?(entry: RankDataInfo): void;
    showComparison?(entry: RankDataInfo): void;
    /** What the ranking counts, as a text for a number; points for most. */
    readonly countText?: number;
    /** A bracket that rewards all who took part, whatever their place. */
    isForTakingPart?(bracket: s_pk_daypos_award_item): boolean;
}

/** A place of a ranking. */
export class RankEntryTbl<S = RankRowSkin> extends BaseItemRenderer<S, RankDataInfo> {
    static skin = 'RankRowSkin';

    protected get wnd(): RankWindow {
        return this.GetCtrlClass() as unknown as RankWindow;
    }

    override OnCreateTbl(): void {
        const { bt_detail, bt_compare } = this.parts as Partial<RankRowSkin>;
        this.AddEvtObj(bt_detail, () => this.wnd.showDetail?.(this.data));
        this.AddEvtObj(bt_compare, () => this.wnd.showComparison?.(this.data));
    }

    override OnDataChg(): void {
        const parts = this.parts as RankRowSkin;
        this.wnd.showEntry(parts, this.data);
        MainCommon.showRankUITbl(parts, this.data.pos, '', 'bg');
    }
}

/** The same for a ranking of cards. */
export class CardRankTbl extends RankEntryTbl<CardRankRowSkin> {
    static override skin = 'CardRankRowSkin';

    override OnDataChg(): void {
        this.wnd.showEntry(this.parts as Partial<RankRowSkin>, this.data);
        MainCommon.showRankUITbl(this.parts, this.data.pos, 'posImg', 'pos_img');
    }
}

/** A bracket of places and what it earns. */
export class RankAwardTbl extends BaseItemRenderer<RankAwardRowSkin, s_pk_daypos_award_item> {
    static skin = 'RankAwardRowSkin';

    private get wnd(): Partial<RankWindow> {
        return this.GetCtrlClass() as Partial<RankWindow>;
    }

    override OnDataChg(): void {
        const { high_pos, low_pos } = this.data,
            isSingle = high_pos === low_pos;
        MainCommon.showRankUITbl(this.parts, high_pos, 'rankImg', 'bg');
        if (!isSingle) ui.ShowCtrl(this.parts.rankImg, false);
        ui.SetText(
            this.parts.pos,
            isSingle && high_pos <= MEDALS ? '' : ui.text(TEXT.place, isSingle ? high_pos : `${high_pos}-${low_pos}`),
        );
        if (this.wnd.isForTakingPart?.(this.data)) ui.SetStr(this.parts.pos, TEXT.participationAward);
        ui.SetText(this.parts.condition, this.conditionText());
        MainCommon.ShowGiftAuto(this.awards(), this.parts, 'item');
    }

    protected awards(): readonly MainCommon.GiftEntry[] {
        return s_gift.Ins.QueryImm(this.data.gift);
    }

    /** What a place takes beside the rank: a least value, in most rankings. */
    private conditionText(): string {
        const { min_cost } = this.data;
        return min_cost ? ui.text(this.wnd.countText ?? TEXT.rankNeedsPoints, MainCommon.MoneyFormate(min_cost)) : '';
    }
}
