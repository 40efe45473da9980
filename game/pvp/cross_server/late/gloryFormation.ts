import {
    CARD_KIND,
    GLORY_FORMATION_MAX_CARD_NUM,
    MainCommon,
    ownName,
    s_card,
    setSkinSkills,
    SKIN_SKILL_NUM,
    ui,
    VQTrupFormationMgr,
    type CardInfo,
    type SkinSkillSource,
} from '#game';
import type { SingleTrupGloryFormation } from '#late';
import type { TeamCardSkin } from '#types';

type Slot = Partial<TeamCardSkin>;

/** What a `TeamPanelSkin` can show: the card types of a formation by position, from 1. */
export interface ShownFormation extends SkinSkillSource {
    readonly ftype: number;
    /** The name under the hero; without one he is called after his card. */
    readonly ownerName?: string;
    GetCardByPos(pos: number): number;
    /** Level and stars are known only of the player's own cards. */
    getOwnCard?(pos: number): CardInfo | null;
}

/** Any player's formation in numbered parts of a panel, with its skin skills. Places of a troop that are empty may be hidden. */
export function setGloryFormationBase(
    panel: object | null | undefined,
    formation: ShownFormation | null | undefined,
    jobQuality: number,
    lookFace: number,
    userId: number,
    prefix = 'Mercenary',
    first = 1,
): void {
    if (!panel) return;
    const hidesEmpty = !!formation && VQTrupFormationMgr.Ins.isTrupType(formation.ftype);
    for (let pos = 1; pos <= GLORY_FORMATION_MAX_CARD_NUM; pos++)
        showCard(
            ui.getCtrl(panel, `${prefix}${first + pos - 1}`),
            formation?.GetCardByPos(pos) ?? 0,
            hidesEmpty,
            { jobQuality, lookFace, userId, name: formation?.ownerName },
            formation?.getOwnCard?.(pos),
        );
    setSkinSkills(formation, panel);
    // Nothing can be chosen here.
    for (let i = 1; i <= SKIN_SKILL_NUM; i++) ui.ShowCtrl(ui.getCtrl(panel, `show_skill_${i},empty`), false);
}

export function setGloryFormation(
    panel: object | null | undefined,
    formation: SingleTrupGloryFormation | null | undefined,
    prefix?: string,
    first?: number,
): void {
    setGloryFormationBase(
        panel,
        formation,
        formation?.getJobQuality() ?? 0,
        formation?.getLookFace() ?? 0,
        formation?.UID ?? 0,
        prefix,
        first,
    );
}

function showCard(
    slot: Slot | null,
    cardType: number,
    hidesEmpty: boolean,
    hero: { jobQuality: number; lookFace: number; userId: number; name?: string },
    own?: CardInfo | null,
): void {
    if (!slot) return;
    const card = s_card.Ins.Query(cardType),
        isHero = card?.mainType === CARD_KIND.hero;
    MainCommon.showCardIcon(slot, isHero ? 0 : cardType, own?.soulLevel, isHero ? 0 : own?.rank);
    ui.ShowCtrl(slot.unshow, !card && hidesEmpty);
    ui.SetTextByQua(slot.Name, (isHero && (own ? ownName() : hero.name)) || (card?.name ?? ''), card?.quality ?? 0);
    MainCommon.SetPointByQua(slot.pet_quality, isHero ? 0 : (card?.quality ?? 0), card?.subType);
    ui.ShowCtrl(slot.zy, isHero);
    if (!isHero) return;
    MainCommon.showJobQuality(slot.bg, hero.jobQuality || 1);
    MainCommon.SetRoleIcon(slot.icon, hero.lookFace, hero.userId);
    MainCommon.SetRoleJobImg(slot.zy, hero.lookFace);
}
