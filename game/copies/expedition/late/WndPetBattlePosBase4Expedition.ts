import { ProgressBar } from '#engine';
import { GMPkFormationMgr, PosIconTbl, ui, type CardInfo } from '#game';
import { VQExpeditionMgr, WndPetBattlePosBase } from '#late';
import { TEXT } from '#texts';

/** The pets of the expedition: picked once, then shown with the life that they have left. */
export class WndPetBattlePosBase4Expedition extends WndPetBattlePosBase {
    override enableUpdateFromHost = true;
    /** The host turns it off when the pick is over. */
    isPicking = true;

    override get ListItemRender() {
        return HealthPosIconTbl;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.quick, this.isPicking);
    }

    override SetSelectedCard(card: CardInfo): void {
        if (this.isPicking) super.SetSelectedCard(card);
        else ui.refuse(TEXT.expeditionTeamFixed);
    }

    override getListData(): CardInfo[] {
        if (this.isPicking) return super.getListData();
        return (
            GMPkFormationMgr.Ins.getGloryData(this.formType)
                ?.getAllPetInfos()
                .filter(pet => !!pet) ?? []
        );
    }
}

/** A card of an expedition with the health that it has left, unless its window still picks who comes along. */
export class HealthPosIconTbl extends PosIconTbl {
    private readonly hp_pro = Object.assign(new ProgressBar(), { skinName: 'ProgressRedSkin', x: 4, y: 88, width: 108, height: 28 });

    override OnDataChg(): void {
        super.OnDataChg();
        const { cardInfo, wndIns } = this.data,
            { curHP = 0, maxHP = 100 } = VQExpeditionMgr.Ins.GetECInfo(cardInfo.ID) ?? {};
        this.addChild(this.hp_pro);
        const { isPicking } = wndIns as unknown as { isPicking: boolean };
        ui.ShowCtrl(this.hp_pro, !isPicking);
        ui.ShowCtrl(this.parts.lev, isPicking);
        ui.SetPrgCustomText(this.hp_pro, curHP, maxHP, ui.text(TEXT.petHealthPercent, Math.ceil((curHP / maxHP) * 100)));
    }
}
