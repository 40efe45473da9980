import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    bindLookActions,
    bookTitle,
    canTrainLook,
    EVT_CARD_RANK_STEP,
    Flag,
    FLAG,
    IconInfoMgr,
    LOOK_EVENTS,
    LOOK_STEP,
    lookPower,
    lookState,
    MainCommon,
    partN,
    s_card,
    s_card_skin_skill,
    s_rank_cost,
    s_rank_cost_attr,
    s_sys_open_limit,
    showAttrRows,
    showLookActions,
    showLookStage,
    showSkillCell,
    SYSTEM,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    type Row,
} from '#game';
import type { LookBookSkin, LookBookTblSkin } from '#types';
import { TEXT } from '#texts';

const PAGES = [0, 1];

/** The looks of a growth line: activating, wearing and raising them. */
export class WndTwSysBook extends WndBase<LookBookSkin> {
    static get Ins(): WndTwSysBook {
        return Ins(WndTwSysBook);
    }
    static wnd = { id: WND.appearanceBook, skin: 'LookBookSkin', need_black: true };

    private heroType = 0;
    /** The chosen look; 0 for the first of the page. */
    private cardType = 0;
    private select = 0;

    set CardType(typeId: number) {
        this.cardType = typeId;
        this.showLook();
    }

    OpenFor(mainType: number, cardType = 0): void {
        this.heroType = mainType;
        this.cardType = cardType;
        this.select = cardType && s_card.Ins.QuerySubType(cardType);
        UIMgr.Ins.OpenWindow(WND.appearanceBook);
    }

    IsSelected(typeId: number): boolean {
        return typeId === this.cardType;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TwSysBookTbl);
        bindLookActions(this, this.curSkin!, () => this.cardType);
        this.AddEvt('show_skill_2', MainCommon.OnSkillTip);
        this.AddEvt('rank_up', () => ui.openFor(WND.lookRankUp, this.cardType));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.lookBookRulesTitle, TEXT.lookBookRules));
        this.AddRbtEvt('choose_0', () => {
            this.select = ui.GetSelectionVal(this.curSkin?.choose_0);
            this.cardType = 0;
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [...LOOK_EVENTS, EVT_CARD_RANK_STEP]) this.listen(Observer, event, this.OnUpdateUI);
        for (const flag of [FLAG.cardSkin, FLAG.trainCardSkinAvt]) this.listenFlag(flag, this.showDots);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            cards = s_card.Ins,
            rows = cards.QuerySkinItem(this.heroType, this.select).sort(cards.sortActiveFirst);
        this.cardType ||= rows[0]?.[0] ?? 0;
        if (skin) skin.title.title = bookTitle(this.heroType);
        for (const page of PAGES) ui.showInLayout(partN(skin, 'choose_', page), cards.QuerySkinItem(this.heroType, page).length > 0);
        ui.SetSelectionVal(skin?.choose_0, this.select);
        ui.SetListData(skin?.list, rows);
        this.showLook();
    }

    private showLook(): void {
        const skin = this.curSkin,
            look = lookState(this.cardType);
        if (!skin || !look) return;
        const { id, mainType, init_rank } = look.row,
            rank = look.card?.rank ?? init_rank,
            level = s_sys_open_limit.Ins.getLev(SYSTEM.mount),
            isOpen = MainCommon.CheckTeamLev(level),
            cost = rank < s_rank_cost_attr.Ins.GetMaxRank(mainType, id) ? s_rank_cost.Ins.Query(mainType, rank, id) : undefined;
        this.showDots();
        showLookStage(skin.stage, mainType, id);
        ui.SetText(skin.stage.battlePower, lookPower(mainType, id, rank));
        showSkillCell(skin.show_skill_2, s_card_skin_skill.Ins.getSkill(id, rank), mainType);
        ui.SetTxtColor(skin.show_skill_2.skillname, 0xffffff);
        showAttrRows(skin, { name: 'attr_name', value: 'attr_now' }, s_rank_cost_attr.Ins.Query(mainType, id, rank)?.descObjEx ?? {});
        showLookActions(skin, look);
        ui.ShowCtrl(skin.unlock_g, !look.card && isOpen);
        ui.ShowCtrl(skin.rank_up_g, !!look.card && isOpen);
        ui.SetText(skin.title1, isOpen ? '' : ui.text(TEXT.lookOpensAtTeamLevel, level));
        MainCommon.SetStarG(skin.stars, rank - 1);
        ui.ShowCtrl(skin.max, !cost);
        ui.ShowCtrl(skin.sx_g, !!cost);
        if (!cost) return;
        const held = VQComAttrMgr.Ins.QueryAmount(cost.item_type_req);
        MainCommon.SetItemImage(skin.sx_icon, cost.item_type_req);
        ui.SetPrgCustomText(skin.sx_pro, held, cost.item_num_req, `${held}/${cost.item_num_req}`);
    }

    private showDots(): void {
        ui.RefreshList(this.curSkin?.list);
        ui.ShowCtrl(this.curSkin?.rank_up_flag, !!Flag.Get(FLAG.cardSkin, this.heroType, this.cardType, LOOK_STEP.rank));
    }
}

class TwSysBookTbl extends BaseItemRenderer<LookBookTblSkin, Row> {
    static skin = 'LookBookTblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => (WndTwSysBook.Ins.CardType = this.data[0]));
    }

    override OnDataChg(): void {
        const look = this.data && lookState(this.data[0]);
        if (!look) return;
        const { parts } = this,
            { row, card, canActivate, isWorn } = look,
            stars = card ? card.rank - 1 : 0;
        ui.SetTextByQua(parts.item_name, row.name, row.quality);
        ui.SetImg(parts.icon, IconInfoMgr.Ins.QueryCard(row.id));
        ui.SetImg(parts.bg, MainCommon.frameOf(row.quality));
        MainCommon.SetItemEffect(parts, row.quality);
        ui.SetImg(parts.selecte, WndTwSysBook.Ins.IsSelected(row.id) ? 'row_on_png' : 'row_png');
        ui.ShowCtrl(parts.lock_rect, !card && !canActivate);
        ui.SetTextByFlag(
            parts.jh,
            ui.text(isWorn ? TEXT.lookWorn : card ? TEXT.lookActivated : canActivate ? TEXT.lookCanBeActivated : TEXT.lookInactive),
            !!card || canActivate,
        );
        ui.SetText(parts.source, row.go_desc && ui.text(TEXT.lookSource, row.go_desc));
        ui.ShowCtrl(parts.starG, stars > 0);
        ui.SetText(parts.star, stars);
        ui.SetImg(parts.starimg, stars > 9 ? MainCommon.STAR_TOP : MainCommon.STAR_ON);
        ui.ShowCtrl(parts.flag, !!Flag.Get(FLAG.cardSkin, row.mainType, row.id) || canTrainLook(card));
    }
}
