import type { Component } from '#engine';
import { Observer } from '#core';
import {
    CARD_ATTR,
    CARD_POINT_TOP,
    CardHeadBase,
    CardInfo,
    CardPointMgr,
    CfgOpFunc,
    CHANGING_LOOK_QUALITY,
    EVT_CARD_POINT_RANK,
    FIGURE_HEIGHT,
    GetStarName,
    GetStarNameQua,
    GodMerMgr,
    JUMP,
    MainCommon,
    maxSoulLevel,
    s_card,
    s_card_sound,
    s_card_star_cost,
    s_star_pos,
    showCardAura,
    showCardOff,
    showGodSkill,
    showPointRank,
    SYSTEM,
    ui,
    updShowOffButton,
    VQTimerMgr,
    WND,
    WndGodMerChoose,
    WndGodMerMain,
    type Row,
} from '#game';
import type { GodHeadSkin, SkillSkin } from '#types';
import { TEXT } from '#texts';

/** The page of the show-off window that explains a score. */
const SCORE_PAGE = 100;
const SPEECH_MS = 3000;
/** The main skill and those of the card itself. */
const SKILLS = 4;

/** The top of every tab of a god mercenary, in the part `head`: the figure on its pedestal with name, stars, power and score. */
export class GodHead extends CardHeadBase<GodHeadSkin> {
    protected override readonly takenHeight = 192;
    protected override readonly figureHeight = FIGURE_HEIGHT;
    /** The card attribute that the row of stars shows. */
    starAttr: number = CARD_ATTR.soulLevel;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.onTap('body', card => ui.openFor(WND.cardAttributes, card));
        this.onTap('point_g', card => ui.openFor(WND.cardShowOff, card.ID, SCORE_PAGE));
        this.onTap('point_rank_g', () => MainCommon.requireSystem(SYSTEM.cardPointRank) && ui.openFor(WND.cardPointRankHub));
        this.onTap('bt_show_off', card => showCardOff(card, this.starAttr === CARD_ATTR.soulLevel));
        this.onTap('bt_yl', card => ui.openFor(WND.nextLookTip, card.TypeID, card));
        this.onTap('button_tu', card => ui.openFor(WND.cardPainting, card.TypeID));
        this.onTap('element_user', card => CfgOpFunc(JUMP.elementBuffTip, s_card.Ins.QueryEleType(card.TypeID)));
        this.onTap('position', card => this.say(ui.text(TEXT.godPosition, s_card.Ins.Query(card.TypeID)?.position_desc ?? '')));
        for (let slot = 0; slot < SKILLS; slot++) this.AddEvtObj(this.skillCell(slot), MainCommon.OnSkillTip);
        this.AddEvt('button_sound', this.playSound);
        this.AddEvt('btn_left', () => this.onMoveNew(-1));
        this.AddEvt('btn_right', () => this.onMoveNew(1));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_POINT_RANK, this.updPointRank);
        this.every(1000, () => updShowOffButton(this.curSkin?.bt_show_off));
        this.untilHidden(() => this.hush());
    }

    show(card: CardInfo | null): void {
        const skin = this.curSkin,
            type = card && s_card.Ins.Query(card.TypeID);
        if (!skin || !type) return;
        const isOwned = !!card.ID,
            isOther = card.TypeID !== this.card?.TypeID || card.ID !== this.card.ID;
        this.card = card;
        updShowOffButton(skin.bt_show_off);
        if (isOther) this.onOtherCard(card);
        ui.SetTextByQua(skin.mName, s_card.Ins.GetDefName(card), type.quality);
        ui.SetText(skin.ad, isOwned ? ui.text(TEXT.rankLevel, card.rank || 1) : '');
        ui.SetText(skin.mName1, `${type.desc}・${type.position_desc}`);
        ui.SetTextByItemQua(skin.mName2, GetStarName(card.rank), GetStarNameQua(card.rank));
        ui.showInLayout(skin.mName2, !!GetStarName(card.rank));
        MainCommon.SetPointByQua(skin.pet_quality, type.quality, type.subType);
        MainCommon.showGMEleIcon(type.init_ele_type, skin.element_user, null);
        MainCommon.setPositionImg(skin.position, type.id);
        for (const part of [skin.bt_show_off, skin.star, skin.power_g, skin.point_g, skin.ad]) ui.showInLayout(part, isOwned);
        updShowOffButton(skin.bt_show_off);
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(GodMerMgr.Ins.GetCardBp(type.id)));
        ui.SetText(skin.pet_point, MainCommon.MoneyFormate(card.GetTotalPoint()));
        for (let slot = 0; slot < SKILLS; slot++) {
            showGodSkill(this.skillCell(slot), card, slot);
            ui.ShowCtrl(this.skillCell(slot).skillname, false);
        }
        this.showFigure(skin, card);
        this.askPlace(CARD_POINT_TOP.godMercenaries);
        this.updPointRank();
    }

    private skillCell(slot: number): Component & SkillSkin {
        return ui.getCtrl(this.curSkin, `skill${slot}`);
    }

    /** The card's voice line. */
    playSound(): void {
        const typeId = this.card?.TypeID ?? 0;
        MainCommon.playGMSpeak(typeId);
        this.say(s_card_sound.Ins.Query(typeId)?.speak_txt ?? '');
    }

    private showFigure(skin: GodHeadSkin, card: CardInfo): void {
        const { TypeID } = card,
            bySoul = this.starAttr === CARD_ATTR.soulLevel,
            step = card.rank,
            look = [TypeID, card.GetShow(), s_star_pos.Ins.getCurShow(TypeID, step)].join();
        const places = bySoul
            ? Math.min(MainCommon.GOD_STARS, maxSoulLevel(card))
            : Object.keys(s_card_star_cost.Ins.Query(TypeID) ?? {}).length - 1;
        MainCommon.SetStarG(skin.star, card.GetAttr(this.starAttr), places);
        ui.showInLayout(skin.star_caption, !!card.ID && !bySoul);
        const hasNextLook = s_card.Ins.QueryQua(TypeID) >= CHANGING_LOOK_QUALITY && !!s_star_pos.Ins.getNextShow(TypeID, step);
        ui.showInLayout(skin.bt_yl, !!card.ID && hasNextLook);
        if (look === this.look) return;
        MainCommon.SetBody(skin.body, TypeID, card.GetShow(), 'd_show', step);
        showCardAura(skin.aura, TypeID, step);
        this.look = look;
    }

    private onOtherCard(card: CardInfo): void {
        const skin = this.curSkin!,
            hasNeighbours = this.neighbours().length > 1;
        this.hush();
        ui.ShowCtrl(skin.btn_left, hasNeighbours);
        ui.ShowCtrl(skin.btn_right, hasNeighbours);
        ui.showInLayout(skin.button_sound, !!s_card_sound.Ins.Query(card.TypeID));
    }

    /** The plate of the score ranking. A card without a place in it has one only where the star levels are shown. */
    private updPointRank(): void {
        const uid = this.card?.ID ?? 0,
            isShown = this.starAttr === CARD_ATTR.starLevel || CardPointMgr.Ins.isInRank(uid, CARD_POINT_TOP.godMercenaries);
        ui.ShowCtrl(this.curSkin?.point_rank_g, !!uid && isShown);
        showPointRank(this.curSkin, uid, CARD_POINT_TOP.godMercenaries);
    }

    /** The cards of the list that are owned if this one is, and not owned if it isn't; of all elements if it isn't in the list. */
    private neighbours(): Row[] {
        const isOwned = !!this.card?.ID,
            rows = WndGodMerChoose.Ins.queryListDataAll(isOwned);
        return rows.some(([typeId]) => typeId === this.card?.TypeID) ? rows : WndGodMerChoose.Ins.queryListDataAll(isOwned, 0);
    }

    private onMoveNew(step: number): void {
        const rows = this.neighbours(),
            index = rows.findIndex(([typeId]) => typeId === this.card?.TypeID);
        if (rows.length) WndGodMerMain.Ins.CardType = rows.at((index + step) % rows.length)![0];
    }

    private say(text: string): void {
        this.hush();
        ui.SetText(this.curSkin?.speech, text);
        ui.ShowCtrl(this.curSkin?.speech_g, !!text);
        VQTimerMgr.Ins.Register(this.hush, this, SPEECH_MS);
    }

    private hush(): void {
        VQTimerMgr.Ins.UnRegister(this.hush, this);
        ui.ShowCtrl(this.curSkin?.speech_g, false);
    }
}
