import { CardCell, type CardBaseInfo, type CardCellMarks, type WndPetTblBase } from '#game';

/** A row in the list of a `WndPetTblBase`; a tap chooses its card. */
export class PetIconTbl extends CardCell<CardBaseInfo> {
    protected get window(): WndPetTblBase<object> | null {
        return this.GetCtrlClass() as WndPetTblBase<object> | null;
    }

    get cardType(): number {
        return this.data.typeId;
    }

    override get marks(): CardCellMarks {
        return { selected: this.window?.getSelItem() === this.data };
    }

    OnChange(): void {
        this.window?.updSelItem(this.getDataIndex());
    }
}
