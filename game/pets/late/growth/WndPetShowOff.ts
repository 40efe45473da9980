import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    CARD_KIND,
    CARD_SCORE,
    CardPointMgr,
    CfgOpFunc,
    D_CARD_SKILL_SKILL_MAX,
    D_GM_SKILL_SKILL_MAX,
    DEPTH,
    EVT_CARD_SCORE_DETAIL,
    EVT_CROSS_CARD_ROWS,
    EVT_PET_SHOW_CHANGED,
    EVT_PET_SHOW_INFO,
    EXT_SKILL_NUM_MAX,
    GodMerMgr,
    ITEM,
    JUMP,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    MsgQOLM,
    MsgVX2,
    partN,
    PetShowOffMgr,
    s_card,
    s_card_learn_skill,
    s_card_score,
    s_card_star_cost,
    s_sj_artifact_amend,
    s_sj_artifact_amend_item,
    s_skill,
    SHOW_SOURCE,
    showCardCell,
    showCardOff,
    TALENT_SKILL_NUM_MAX,
    ui,
    updShowOffButton,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
    type VQItemInfo,
} from '#game';
import { CardCSRankMgr, skillGridLayout } from '#late';
import type { CardScoreSkin, SkillSkin } from '#types';
import { TEXT } from '#texts';

const WITH_SHOW_OFF = 1;
const POINTS_PER_LEVEL = 2;

interface Shown {
    cardInfo: CardInfo | null;
    amulet1?: VQItemInfo | null;
    amulet2?: VQItemInfo | null;
}

/** The skills of a pet or a god mercenary, and what its score is made of. */
export class WndPetShowOff extends WndBase<CardScoreSkin> {
    static get Ins(): WndPetShowOff {
        return Ins(WndPetShowOff);
    }
    static wnd = { id: WND.cardShowOff, skin: 'CardScoreSkin', zVal: DEPTH.petDetail, need_black: true };

    idOwner = 0;
    /** For a preview, the card's type. */
    private idCard = 0;
    private sType = 0;
    private showType = WITH_SHOW_OFF;

    /** @param showType 1 with the button to show the card off */
    OpenFor(idCard: number, sType: number, idOwner = 0, showType = 2): void {
        this.idCard = idCard;
        this.sType = sType;
        this.idOwner = idOwner;
        this.showType = showType;
        UIMgr.Ins.OpenWindow(WND.cardShowOff);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.skills, [], ShownSkillTbl, skillGridLayout(5, 22));
        this.AddEvt('point_detail', () => CfgOpFunc(JUMP.cardPoints, this.shown.cardInfo?.mainType ?? CARD_KIND.mercenary));
        this.AddEvt('bt_show_off', () => showCardOff(this.shown.cardInfo));
        this.AddEvt('hufu1', () => this.openAmulet(this.shown.amulet1));
        this.AddEvt('hufu2', () => this.openAmulet(this.shown.amulet2));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_PET_SHOW_INFO, EVT_CROSS_CARD_ROWS, EVT_PET_SHOW_CHANGED, EVT_CARD_SCORE_DETAIL])
            this.listen(Observer, event, this.OnUpdateUI);
        this.every(1000, () => updShowOffButton(this.curSkin?.bt_show_off));
        if (this.isOfOtherServers) {
            CardCSRankMgr.Ins.queryTopInfo([this.idCard]);
            CardCSRankMgr.Ins.queryCSPonitInfo(this.idCard);
            return;
        }
        if (this.sType === SHOW_SOURCE.pointRank) MsgQOLM.QueryCardSkillInfoReq(this.idOwner, this.idCard).send();
        if (this.sType !== SHOW_SOURCE.preview) MsgVX2.AskCardScoreDetail(this.idCard).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { cardInfo: card, amulet1, amulet2 } = this.shown;
        if (!skin) return;
        ui.ShowCtrl(skin.content, !!card);
        ui.showInLayout(skin.bt_show_off, this.showType === WITH_SHOW_OFF);
        updShowOffButton(skin.bt_show_off);
        if (!card) return;
        showCardCell(skin.card, card.TypeID, { plain: true, placed: false });
        ui.SetText(skin.card.Name, '');
        ui.SetTextByQua(skin.sName, s_card.Ins.GetDefNameBySkill(card), s_card.Ins.QueryQua(card.TypeID));
        ui.SetListData(
            skin.skills,
            shownSkills(card).map(id => ({ id, ofAmulet: card.IsAmuletSkill(id) })),
            card.TypeID,
        );
        [amulet1, amulet2].forEach((amulet, i) => {
            const cell = partN(skin, 'hufu', i + 1)!,
                isShown = amulet?.TypeID === ITEM.starAmulet;
            ui.showInLayout(cell, isShown);
            if (!isShown) return;
            MainCommon.SetItemById(cell, amulet.TypeID);
            // The stars of other players' amulets aren't known.
            const star = GodMerMgr.Ins.GetAmuletStar(amulet);
            ui.SetText(cell.num, star ? ui.text(TEXT.amuletStars, star) : '');
        });
        this.showScore(skin, card);
    }

    private get isOfOtherServers(): boolean {
        return this.sType === SHOW_SOURCE.crossServer || this.sType === SHOW_SOURCE.crossServerTop;
    }

    private get shown(): Shown {
        const { idCard } = this,
            gods = GodMerMgr.Ins;
        switch (this.sType) {
            case SHOW_SOURCE.own: {
                const [amulet1, amulet2] = [0, 1].map(slot => gods.getAmuletByItemId(gods.GetCardESItem(idCard, slot + 1)));
                return { cardInfo: VQCardInfoMgr.Ins.GetCardInfoById(idCard), amulet1, amulet2 };
            }
            case SHOW_SOURCE.preview:
                return { cardInfo: s_card.Ins.GetCardInfo(idCard) };
            case SHOW_SOURCE.crossServer:
            case SHOW_SOURCE.crossServerTop: {
                const known = CardCSRankMgr.Ins.getSkillInfo(idCard);
                return { ...known, cardInfo: known?.card ?? null };
            }
            case SHOW_SOURCE.pointRank:
                return CardPointMgr.Ins.getInfo(idCard) ?? { cardInfo: null };
            default:
                return PetShowOffMgr.Ins.GetShowOffInfo(idCard) ?? { cardInfo: null };
        }
    }

    private showScore(skin: CardScoreSkin, card: CardInfo): void {
        const detail = this.isOfOtherServers ? CardCSRankMgr.Ins.getCardCSPointInfo(card.ID) : VQCardInfoMgr.Ins.getCardScoreInfo(card.ID),
            isPet = card.mainType === CARD_KIND.mercenary,
            starKind = isPet ? CARD_SCORE.petStar : CARD_SCORE.godStar,
            // The server doesn't score a preview: only its skills count.
            isPreview = this.sType === SHOW_SOURCE.preview,
            score = (kind: number) => (isPreview && kind === CARD_SCORE.skill ? card.GetTotalPoint() : (detail?.getScore(kind) ?? 0));
        const lines = [
            [skin.point_skill, TEXT.skillScore, CARD_SCORE.skill, true],
            [skin.point_quality, TEXT.qualityScore, CARD_SCORE.quality, !isPreview],
            [skin.point_lev, TEXT.levelScore, CARD_SCORE.level, !isPreview],
            [skin.point_star, isPet ? TEXT.promotionScore : TEXT.starScore, starKind, !isPreview && (!isPet || card.CanUpStar())],
            [skin.point_lev0, TEXT.amuletScore, CARD_SCORE.amulet, !isPet],
            [skin.point_artifact, TEXT.artifactScore, CARD_SCORE.equip, !isPet],
        ] as const;
        const total = lines.reduce((sum, [, , kind]) => sum + score(kind), 0);
        for (const [line, text, kind, isShown] of lines) {
            ui.showInLayout(line, isShown);
            ui.SetStr(line.text, text, MainCommon.MoneyFormate(score(kind)));
            ui.SetPrgCustomText(line.share, score(kind), total || 1, '');
        }
        ui.SetText(skin.pet_point, MainCommon.MoneyFormate(detail ? total : card.GetTotalPoint()));
        ui.SetText(skin.lev, detail ? ui.text(TEXT.rankLevel, Math.floor(detail.getLevScore() / POINTS_PER_LEVEL)) : '');
        const stars = s_card_score.Ins.QueryItem(starKind, score(starKind))?.val ?? 0;
        ui.ShowCtrl(skin.starG, stars > 0);
        MainCommon.SetStarG(skin.starG, stars);
        ui.showInLayout(skin.god_equip, !!detail?.artifactType);
        ui.ShowCtrl(skin.heroname, !!detail?.artifactType);
        if (!detail?.artifactType) return;
        const [fate] = s_sj_artifact_amend.Ins.GetArr(detail.artifactType);
        ui.SetText(
            skin.heroname,
            fate ? ui.text(TEXT.godOfEquipment, s_card.Ins.QueryName(new s_sj_artifact_amend_item(fate).card_id)) : '',
        );
        MainCommon.SetItemById(skin.god_equip, detail.artifactType);
        ui.SetStr(skin.god_equip.num, TEXT.artifactLevel, detail.artifactLev);
    }

    private openAmulet(amulet: VQItemInfo | null | undefined): void {
        if (amulet) ui.openFor(WND.starshineAmuletTip, amulet, this.shown.cardInfo, 0);
    }
}

/** A god mercenary's skill at level 0 is one that it has still to learn. */
function shownSkills(card: CardInfo): number[] {
    const run = (first: number, count: number) => card.skillsIn(first, count).filter(Boolean),
        learned = (ids: number[]) => ids.filter(id => s_skill.Ins.IsEffectSkill(id));
    if (card.mainType === CARD_KIND.godMercenary) {
        return [
            ...run(CARD_ATTR.mainSkill, 1),
            ...learned([...run(CARD_ATTR.firstSkill, D_GM_SKILL_SKILL_MAX), ...run(CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX)]),
            ...card.getAmuletSkills().filter(Boolean),
            ...learned(run(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX)),
        ];
    }
    const starSkill = s_card_star_cost.Ins.QueryByStar(card.TypeID, card.GetAttr(CARD_ATTR.starLevel))?.extSkill ?? 0;
    return [
        ...run(CARD_ATTR.mainSkill, 1),
        ...learned([card.GetGodSkill(), starSkill]),
        ...run(CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM),
        ...run(CARD_ATTR.firstSkill, D_CARD_SKILL_SKILL_MAX),
    ];
}

class ShownSkillTbl extends BaseItemRenderer<SkillSkin, { id: number; ofAmulet: boolean }> {
    static skin = 'SkillSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => {
            const skill = s_skill.Ins.GetEffectSkillId(this.data.id);
            if (s_card_learn_skill.Ins.GetLearnType(skill) === MainCommon.RACE_LEARNING) ui.openFor(WND.raceSkillTip, skill, 0, 0);
            else ui.openFor(WND.petSkillTip, skill, CARD_KIND.godMercenary, 0, this.data.ofAmulet);
        });
    }

    override OnDataChg(): void {
        const { id } = this.data;
        MainCommon.SetCardSkillIcon(this.parts, id, !s_skill.Ins.IsEffectSkill(id));
        ui.SetText(this.parts.skillname, s_skill.Ins.QueryName(s_skill.Ins.GetEffectSkillId(id)));
    }
}
