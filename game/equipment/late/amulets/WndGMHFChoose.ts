import { Ins, Observer, UIMgr } from '#core';
import {
    AMULET_BASE_SKILLS,
    AMULET_QUALITY,
    amuletQuality,
    amuletSkills,
    cardWearing,
    DEPTH,
    EVT_AMULET_WORN,
    GodMerMgr,
    Groom_hufu_skill,
    hasAmuletSkills,
    hasSkillKind,
    highestFirst,
    isMaterialAmulet,
    ITEM_ATTR,
    s_card_score,
    s_item_type,
    s_skill_item,
    VQComAttrMgr,
    VQItemInfo,
    WND,
    ui,
} from '#game';
import {
    AMULET_SKILL_SCORE,
    type AmuletOffer,
    StarShineAmuletMgr,
    WndAmuletListBase,
    WndGMHFCompose,
    WndStarshineAmuletSkillInherited,
} from '#late';
import type { AmuletChoiceSkin } from '#types';
import { TEXT } from '#texts';

/** What an amulet is chosen for. */
export const AMULET_CHOICE = { starUp: 1, starMaterial: 2, recast: 3, dismantle: 4, composeMaterial: 5, recastMaterial: 6, inheritance: 7 };

/** Picks one amulet for the workshop or for an inheritance, and hands it over. */
export class WndGMHFChoose extends WndAmuletListBase<AmuletChoiceSkin> {
    static get Ins(): WndGMHFChoose {
        return Ins(WndGMHFChoose);
    }
    static wnd = { id: WND.amuletChoice, skin: 'AmuletChoiceSkin', zVal: DEPTH.gearChoice, need_black: true };

    EType = AMULET_CHOICE.starUp;
    private typeID = 0;

    /** The amulet that is to get skills of the chosen one. */
    get useItem(): VQItemInfo | null {
        if (this.EType === AMULET_CHOICE.inheritance) return WndStarshineAmuletSkillInherited.Ins.UseItemInfo;
        return this.EType === AMULET_CHOICE.recastMaterial ? WndGMHFCompose.Ins.UseItemInfo : null;
    }

    /** @param typeID narrows compose materials to its quality */
    OpenFor(kind: number, typeID = 0): void {
        this.EType = kind;
        this.typeID = typeID;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AMULET_WORN, () => this.SimpleClose());
    }

    private fits(amulet: VQItemInfo): boolean {
        const workshop = WndGMHFCompose.Ins,
            quality = amuletQuality(amulet),
            star = GodMerMgr.Ins.GetAmuletStar(amulet),
            hasSkill = !!amuletSkills(amulet)[0],
            isUnworn = !amulet.GetAttr(ITEM_ATTR.wearer),
            isUnused = amulet !== workshop.UseItemInfo && !workshop.isInCostItem(amulet.ID),
            isSpare = quality === AMULET_QUALITY && isUnworn;
        switch (this.EType) {
            case AMULET_CHOICE.starUp:
                return quality >= AMULET_QUALITY && hasSkill && !GodMerMgr.Ins.IsHufuStarMax(amulet);
            case AMULET_CHOICE.starMaterial:
                return isSpare && isUnused && !star;
            case AMULET_CHOICE.recast:
                return quality >= AMULET_QUALITY && hasSkill && isUnused;
            case AMULET_CHOICE.dismantle:
                return isSpare && star > 0;
            case AMULET_CHOICE.composeMaterial:
                return (
                    quality < AMULET_QUALITY && isUnworn && isUnused && (!this.typeID || quality === s_item_type.Ins.QueryQua(this.typeID))
                );
            case AMULET_CHOICE.recastMaterial:
                return isSpare && isUnused && hasSkill && !star;
            default:
                return isSpare && hasSkill;
        }
    }

    /** The keys by which the list is ordered. */
    private ranking(): (amulet: VQItemInfo) => number[] {
        const target = this.useItem;
        if (this.EType === AMULET_CHOICE.starMaterial) return it => [amuletQuality(it), +!hasAmuletSkills(it)];
        if (!target) return it => [+!!it.GetAttr(ITEM_ATTR.wearer), amuletQuality(it)];
        // An inheritance replaces the first three skills, so only the others stay.
        const kept = amuletSkills(target).slice(this.EType === AMULET_CHOICE.inheritance ? AMULET_BASE_SKILLS : 0),
            known = [...kept, ...amuletSkills(GodMerMgr.Ins.getOtherAmulet(target))],
            cardType = cardWearing(target)?.TypeID ?? 0,
            scoreOf = (skill: number) =>
                s_card_score.Ins.queryByType(AMULET_SKILL_SCORE, s_skill_item.GetInitSkill(skill))?.score_point ?? 0;
        return it => {
            const fresh = amuletSkills(it, AMULET_BASE_SKILLS).filter(skill => skill && !hasSkillKind(known, skill)),
                recommended = fresh.filter(skill => Groom_hufu_skill.Ins.isRecommendSkill(skill, cardType));
            return [recommended.length, recommended.reduce((sum, skill) => sum + scoreOf(skill), 0), fresh.length];
        };
    }

    protected amulets(): VQItemInfo[] {
        const bag = VQComAttrMgr.Ins;
        return this.showsMaterials
            ? bag.GetAmuletArrFiter(isMaterialAmulet, true)
            : bag.GetAmuletArrFiter(it => this.fits(it)).sort(highestFirst(this.ranking()));
    }

    protected offer(amulet: VQItemInfo): AmuletOffer {
        const canChoose = !this.showsMaterials || (!!this.useItem && this.fits(amulet));
        return {
            amulet,
            lines: {
                card: cardWearing(this.useItem),
                conditionOf: skill => StarShineAmuletMgr.Ins.lockAttrTips(amulet.GetAttr(ITEM_ATTR.wearer), skill, amulet.ID),
            },
            label: canChoose ? ui.text(TEXT.chooseAmulet) : '',
            act: () => this.handOver(amulet),
        };
    }

    private handOver(amulet: VQItemInfo): void {
        const workshop = WndGMHFCompose.Ins,
            kind = this.EType;
        this.SimpleClose();
        if (kind === AMULET_CHOICE.inheritance) WndStarshineAmuletSkillInherited.Ins.setSelect(amulet);
        else if (kind === AMULET_CHOICE.dismantle) workshop.updDismantleInfo(amulet);
        else if (kind === AMULET_CHOICE.starUp || kind === AMULET_CHOICE.recast) workshop.UseItemInfo = amulet;
        else workshop.CostItemInfo = amulet;
    }
}
