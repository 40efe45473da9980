import { Ins, Observer } from '#core';
import {
    CARD_KIND,
    ELEMENT_TOWERS,
    EVT_FORMATION,
    EVT_PK_FORMATION,
    EVT_RELOGIN,
    GloryBuffMgr,
    MsgVX,
    s_card,
    TRUP_TYPE2FORM_TYPES,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    type GloryFormation,
} from '#game';

/** The player's formations for fights with others and for special modes. They change only by the server's answers. */
export class GMPkFormationMgr {
    static get Ins(): GMPkFormationMgr {
        return Ins(GMPkFormationMgr);
    }

    /** The positions that are proposed for a new card. */
    readonly BATTLE_POS: readonly number[] = [2, 4, 6, 10];
    /** By formation type. */
    private readonly obj = new Map<number, GloryFormation>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.obj.clear(), this);
    }

    SetInfo(formation: GloryFormation): void {
        this.obj.set(formation.ftype, formation);
        GloryBuffMgr.Ins.updBuff();
        Observer.dispatchEvent(EVT_PK_FORMATION, this);
        Observer.dispatchEvent(EVT_FORMATION);
    }

    get knownFormations(): GloryFormation[] {
        return [...this.obj.values()];
    }

    getGloryData(formType: number): GloryFormation | null {
        return this.obj.get(formType) ?? null;
    }

    /** Asks for a formation that is missing. */
    checkGloryData(formType: number): GloryFormation | null {
        if (!this.obj.has(formType)) MsgVX.AskGmPvpFormation(formType).send();
        return this.getGloryData(formType);
    }

    /** Nothing while one of the three is missing. */
    getTrupGloryData(troop: number): GloryFormation[] | null {
        const all = TRUP_TYPE2FORM_TYPES[troop]?.map(type => this.obj.get(type));
        return all?.every(it => !!it) ? all : null;
    }

    /** The uids in the order of their positions. */
    GetCardArr(formType: number, withHero = false): number[] {
        const hero = withHero && VQCardInfoMgr.Ins.GetHeroInfo();
        return [...(hero ? [hero.ID] : []), ...(this.obj.get(formType)?.gmArr ?? [])];
    }

    GetCardPos(formType: number, uid: number): number {
        return this.obj.get(formType)?.GetCardPos(uid) ?? 0;
    }

    /** The first free one of the proposed positions, 0 without one. */
    GetWaitPos(formType: number): number {
        return this.BATTLE_POS.find(pos => !this.obj.get(formType)?.GetCardByPos(pos)) ?? 0;
    }

    /** The player's card of a type stands in any of the known formations. */
    IsBattle(typeId: number): boolean {
        const uid = VQCardInfoMgr.Ins.TransTypeId2Uid(typeId);
        return [...this.obj.values()].some(formation => formation.GetCardPos(uid));
    }

    GetBp(formType: number): number {
        return this.obj.get(formType)?.bp ?? 0;
    }

    checkSetPos(formType: number): boolean {
        return !!this.obj.get(formType)?.getInBattleGMNum();
    }

    /** 1 when one more god mercenary could be placed, else 0; -1 while the formation or one of its troop is missing. */
    CheckPosComplete(formType: number): number {
        const sharing = VQTrupFormationMgr.Ins.getSharingTypes(formType).map(type => this.obj.get(type));
        if (!sharing.every(it => !!it)) return -1;
        const formation = this.obj.get(formType)!,
            placed = sharing.reduce((sum, it) => sum + it.getInBattleGMNum(), 0),
            element = Object.values(ELEMENT_TOWERS).find(it => it.formation === formType)?.element,
            fit = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary).filter(
                god => !element || s_card.Ins.QueryEleType(god.TypeID) === element,
            );
        return formation.getInBattleGMNum() < formation.getMaxInbattleGMNum() && placed < fit.length ? 1 : 0;
    }
}
