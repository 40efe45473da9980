import { Ins, UIEffect, UIMgr } from '#core';
import {
    AttrList,
    BaseItemRenderer,
    CARD_ATTR,
    CARD_KIND,
    D_GM_SKILL_SKILL_MAX,
    DEPTH,
    IconInfoMgr,
    idsBetween,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    maxSoulLevel,
    RoleInfoMgr,
    s_card,
    s_card_soul_attr,
    s_card_sound,
    s_skill,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    showAttrRows,
    soulLevelsOf,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
    type s_card_item,
} from '#game';
import { s_handbook } from '#late';
import type { CardPreviewSkillSkin, CardPreviewSkin } from '#types';
import { TEXT } from '#texts';

const VIEW = { skills: 1, stars: 2 };
const VOICE_MS = 2000;

/** A card type, owned or not: its figure, its skills at their best, and what its stars will add. */
export class WndCardAttrPreview extends WndBase<CardPreviewSkin> {
    static get Ins(): WndCardAttrPreview {
        return Ins(WndCardAttrPreview);
    }
    static wnd = { id: WND.cardPreview, skin: 'CardPreviewSkin', zVal: DEPTH.cardAttributes, need_black: true };

    private cardType = 0;
    private previewRank = 0;
    private view = VIEW.skills;
    private canSwitchCard = false;

    get CardType(): number {
        return this.cardType;
    }

    /** @param canSwitchCard arrows go through the handbook */
    OpenFor(cardType: number, previewRank?: number | null, view = VIEW.skills, canSwitchCard = false): void {
        this.cardType = cardType;
        this.previewRank = previewRank ?? 0;
        this.view = view;
        this.canSwitchCard = canSwitchCard;
        UIMgr.Ins.OpenWindow(WND.cardPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.skill_list, [], CardttrList2);
        ui.InitList(this.curSkin?.list1, [], AttrList);
        this.AddEvt('button_tu', () => ui.openFor(WND.cardPainting, this.cardType));
        this.AddClickCTEvt('button_sound0', () => MainCommon.playGMSpeak(this.cardType), this, VOICE_MS);
        this.AddEvt('btn_left', () => this.step(-1));
        this.AddEvt('btn_right', () => this.step(1));
        this.AddRbtEvt('bth_hb', () => {
            this.view = ui.GetSelectionVal(this.curSkin?.bth_hb);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        MainCommon.playGMSpeak(this.cardType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = s_card.Ins.Query(this.cardType),
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.cardType);
        if (!skin || !row) return;
        this.showHead(skin, row, card);
        // Faces and rings have none.
        const hasStars = !!s_card_soul_attr.Ins.queryBy(row.id, 1);
        ui.ShowCtrl(skin.stars, hasStars);
        ui.showInLayout(skin.bth_sx, hasStars);
        ui.SetSelectionVal(skin.bth_hb, this.view);
        ui.ShowCtrl(skin.hbjn_g, this.view === VIEW.skills);
        ui.ShowCtrl(skin.sxsx_g, this.view === VIEW.stars);
        if (this.view === VIEW.skills) this.showSkills(skin, row, card);
        else this.showStars(skin, card ?? s_card.Ins.GetCardInfo(row.id)!);
    }

    private showHead(skin: CardPreviewSkin, row: s_card_item, card: CardInfo | null): void {
        const { id, quality } = row,
            sound = s_card_sound.Ins.Query(id),
            hasVoice = !!sound?.sound && sound.sound !== '0',
            inHandbook = s_handbook.Ins.getAllArr().includes(id),
            rank = this.previewRank || card?.rank || 1;
        ui.showInLayout(skin.button_tu, !!sound && sound.img !== '0');
        ui.showInLayout(skin.sound_g, hasVoice);
        UIEffect.DelSeqAni(skin.sound_ani0);
        if (hasVoice) UIEffect.AddEffectFront(skin.sound_ani0, 'ui_shenyin');
        MainCommon.SetMerBody(skin.body, id);
        // A face has no figure.
        MainCommon.pictureIn(skin.body, RoleInfoMgr.Ins.Query(id) ? '' : IconInfoMgr.Ins.QueryCard(id));
        ui.SetTextByQua(skin.name_, row.name, quality);
        ui.SetTextByQua(skin.mName, row.desc, quality);
        MainCommon.SetPointByQua(skin.pet_quality, quality, row.subType);
        MainCommon.showGMEleIcon(row.init_ele_type, skin.element_user, skin.ani_sw);
        ui.SetStr(skin.lev, TEXT.lookKindLevel, s_card.Ins.getHeroTypeName(row.mainType), rank);
        ui.ShowCtrl(skin.lev_g, inHandbook);
        ui.showInLayout(skin.pos_g, MainCommon.setPositionImg(skin.position, id));
        ui.SetText(skin.position_desc, s_card.Ins.getPositionDescById(id));
        MainCommon.showStar(skin.stars, card?.soulLevel ?? 0, row.mainType);
        for (const [arrow, by] of [
            [skin.btn_left, -1],
            [skin.btn_right, 1],
        ] as const) {
            ui.ShowCtrl(arrow, inHandbook && this.canSwitchCard);
            ui.SetEnable(arrow, !!this.neighbour(by), true);
        }
    }

    private showSkills(skin: CardPreviewSkin, row: s_card_item, card: CardInfo | null): void {
        const skills = s_skill.Ins,
            bornSkills = row.mainType === CARD_KIND.godMercenary ? D_GM_SKILL_SKILL_MAX : MAX_RACE_TALENT_NUM,
            ids = [
                card?.GetAttr(CARD_ATTR.mainSkill) || row.default_skill,
                ...idsBetween(1, bornSkills).map(n => row.GetSkill(n)),
                ...idsBetween(1, SEAL_STONE_SKILL_GET_MAX_NUM).map(n => row.getTalent(n)),
            ];
        const best = ids.filter(id => skills.IsEffectSkill(id, true)).map(id => skills.GetSkillMaxLevId(skills.GetEffectSkillId(id)));
        ui.SetListData(skin.skill_list, best, row);
        ui.ShowCtrl(skin.none, !best.length);
    }

    private showStars(skin: CardPreviewSkin, card: CardInfo): void {
        const id = card.TypeID,
            top = maxSoulLevel(card),
            table = s_card_soul_attr.Ins;
        showAttrRows(skin, { name: 'tatt', value: 'tatt_num' }, table.QueryObj(id, top));
        ui.SetListData(skin.list1, table.queryBy(id, 1) ? soulLevelsOf(card, top) : [], id);
    }

    private neighbour(by: number): number | undefined {
        const all = s_handbook.Ins.getAllArr(),
            index = all.indexOf(this.cardType);
        return index < 0 ? undefined : all[index + by];
    }

    private step(by: number): void {
        this.cardType = this.neighbour(by) ?? this.cardType;
        this.OnUpdateUI();
        MainCommon.playGMSpeak(this.cardType);
    }
}

/** A skill with its description. */
class CardttrList2 extends BaseItemRenderer<CardPreviewSkillSkin, number> {
    static skin = 'CardPreviewSkillSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => ui.openFor(WND.skillTip, this.data, CARD_KIND.godMercenary, CARD_ATTR.firstSkill));
    }

    override OnDataChg(): void {
        const row = s_skill.Ins.Query(this.data);
        if (!row) return;
        MainCommon.showCardSkill(this.parts.skill, this.data);
        ui.SetText(this.parts.skill.skillname, '');
        ui.SetText(this.parts.skill_name, row.name);
        ui.SetTextFlow(this.parts.skill_desc, row.desc);
    }
}
