import { Ins, UIMgr, type WND_REG } from '#core';
import { BaseItemRenderer, CARD_KIND, CARD_SCORE, DEPTH, GetQuaDescBase, OpenSubWnd, s_card_score, s_skill, ui, WND, WndBase } from '#game';
import type { CardPointsPageSkin, CardPointsSkin, CardPointsTblSkin } from '#types';
import { TEXT } from '#texts';

/** What the six pages of a kind score; the fourth is the kind's own star. */
const SCORED = [CARD_SCORE.skill, CARD_SCORE.quality, CARD_SCORE.level, CARD_SCORE.petStar, CARD_SCORE.equip, CARD_SCORE.boxes];
const STAR_PAGE = 3;

/** How cards earn their score, in six pages. */
export class WndPetPointMain extends WndBase<CardPointsSkin> {
    static get Ins(): WndPetPointMain {
        return Ins(WndPetPointMain);
    }
    static wnd = { id: WND.cardPoints, skin: 'CardPointsSkin', zVal: DEPTH.petPreview - 1, need_black: true };

    private firstPage: number = WND.petPointsPage1;
    /** From 0. */
    private page = 0;

    OpenFor(mainType: number = CARD_KIND.mercenary): void {
        this.closeAllSubWnds();
        this.firstPage = mainType === CARD_KIND.mercenary ? WND.petPointsPage1 : WND.godMercenaryPointsPage1;
        this.page = 0;
        UIMgr.Ins.OpenWindow(WND.cardPoints);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rb1', () => this.showPage(ui.GetSelectionVal(this.curSkin?.rb1) - 1));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            isPet = this.firstPage === WND.petPointsPage1;
        ui.SetBtnText(skin?.rb4, ui.text(isPet ? TEXT.promote : TEXT.scoredStars));
        ui.SetBtnText(skin?.rb5, ui.text(isPet ? TEXT.scoredPetEquipment : TEXT.slotArtifact));
        this.showPage(this.page);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }

    showPage(page: number): void {
        this.page = page;
        ui.SetSelectionVal(this.curSkin?.rb1, page + 1);
        if (UIMgr.Ins.IsWndOpn(this.firstPage + page)) return;
        this.closeAllSubWnds();
        OpenSubWnd(this.firstPage + page, this.curSkin);
    }
}

interface PointLine {
    text: string;
    points: number;
    /** The points of the page's best line. */
    most: number;
}

/** The rows of `s_card_score` for one thing that is scored. */
export class WndPetPointsPage1 extends WndBase<CardPointsPageSkin> {
    static wnd: WND_REG = { id: WND.petPointsPage1, skin: 'CardPointsPageSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PointLineTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const index = (this.constructor as typeof WndPetPointsPage1).wnd.id - WND.petPointsPage1,
            page = index % SCORED.length,
            isPet = index === page,
            kind = page === STAR_PAGE && !isPet ? CARD_SCORE.godStar : SCORED[page],
            // Only gods wear artifacts and open skill boxes.
            isScored = !isPet || (kind !== CARD_SCORE.equip && kind !== CARD_SCORE.boxes),
            rows = s_card_score.Ins.rowsOf(kind).filter(
                it => isScored && it.score_point && (kind !== CARD_SCORE.skill || s_skill.Ins.IsEffectSkill(it.val)),
            ),
            most = Math.max(...rows.map(it => it.score_point));
        const textOf = (val: number) =>
            kind === CARD_SCORE.skill
                ? `${s_skill.Ins.QueryName(val)} ${ui.text(TEXT.rankLevel, s_skill.Ins.GetSkillLev(val))}`
                : kind === CARD_SCORE.petStar
                  ? ui.text(TEXT.petPromotedToStep, val)
                  : ui.text(TEXT.cardPointsFromQuality + page - 1, kind === CARD_SCORE.quality ? GetQuaDescBase(val) : val);
        ui.SetListData(
            this.curSkin?.list,
            rows.map(it => ({ text: textOf(it.val), points: it.score_point, most })),
        );
        ui.ShowCtrl(this.curSkin?.nil, !isScored);
    }
}

class PointLineTbl extends BaseItemRenderer<CardPointsTblSkin, PointLine> {
    static skin = 'CardPointsTblSkin';

    override OnDataChg(): void {
        const { text, points, most } = this.data;
        ui.SetText(this.parts.text, text);
        ui.SetPrgCustomText(this.parts.points, points, most, `+${points}`);
    }
}

export class WndPetPointsPage2 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.petPointsPage2 };
}

export class WndPetPointsPage3 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.petPointsPage3 };
}

export class WndPetPointsPage4 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.petPointsPage4 };
}

export class WndPetPointsPage5 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.petPointsPage5 };
}

export class WndPetPointsPage6 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.petPointsPage6 };
}

export class WndGodPointsPage1 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage1 };
}

export class WndGodPointsPage2 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage2 };
}

export class WndGodPointsPage3 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage3 };
}

export class WndGodPointsPage4 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage4 };
}

export class WndGodPointsPage5 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage5 };
}

export class WndGodPointsPage6 extends WndPetPointsPage1 {
    static override wnd = { ...WndPetPointsPage1.wnd, id: WND.godMercenaryPointsPage6 };
}
