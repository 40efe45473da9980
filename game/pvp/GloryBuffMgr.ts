import { Ins } from '#core';
import { FORM_TYPE, FORMATION_COOP_SJ_NUM, GMPkFormationMgr, s_card, VQCardInfoMgr } from '#game';

/** What a god mercenary can be good for: attack, defence, healing. */
const ROLES = [1, 2, 3];

/** The team buff of the glory ladder: four cards with all three roles get that of the role that they have twice. */
export class GloryBuffMgr {
    static get Ins(): GloryBuffMgr {
        return Ins(GloryBuffMgr);
    }

    /** 0 for none. */
    curBuffState = 0;

    updBuff(): void {
        const roles = GMPkFormationMgr.Ins.GetCardArr(FORM_TYPE.glory).map(uid =>
                s_card.Ins.getPositionById(VQCardInfoMgr.Ins.TransUid2TypeId(uid)),
            ),
            isComplete = roles.length === FORMATION_COOP_SJ_NUM && ROLES.every(role => roles.includes(role));
        this.curBuffState = isComplete ? (ROLES.find(role => roles.indexOf(role) !== roles.lastIndexOf(role)) ?? ROLES.at(-1)!) : 0;
    }
}
