import { Ins } from '#core';
import { GetPercent, VQDataMgrBase, type AttrObj, type Dic } from '#game';

/** How an attribute is shown. */
export class s_effect_item {
    id = 0;
    name = '';
    img = '';
    /** Its values are hundredths of a percent. */
    isRate = false;
}

/** The attributes of cards, equipment and all else that grows. Its rows are records, not lists. */
export class s_effect extends VQDataMgrBase {
    static get Ins(): s_effect {
        return Ins(s_effect);
    }

    override dicData: Dic<s_effect_item> = {};

    override Init(resName: string): boolean {
        const rows = this.getRes(resName)?.s_effect;
        if (!rows) return false;
        for (const { id, name, img, israte } of rows)
            this.dicData[id] = Object.assign(new s_effect_item(), { id, name, img, isRate: !!israte });
        return this.OnInitDone(resName);
    }

    Query(attrType: number): s_effect_item | undefined {
        return this.dicData[attrType];
    }

    QueryDesc(attrType: number): string {
        return this.dicData[attrType]?.name ?? '';
    }

    QueryImg(attrType: number): string {
        return this.dicData[attrType]?.img ?? '';
    }

    QueryIsRate(attrType: number): boolean {
        return this.dicData[attrType]?.isRate ?? false;
    }

    Desc(attrs: AttrObj, separator = '\n'): string {
        return Object.entries(attrs)
            .map(([type, value]) => `${this.QueryDesc(Number(type))}:${value}`)
            .join(separator);
    }
}

/** True for attributes that are shown as percentages. */
export function IsRateDisplayed(attrType: number): boolean {
    return s_effect.Ins.QueryIsRate(attrType);
}

export function GetEffectVal(attrType: number, value: number): string {
    if (!attrType) return '';
    return IsRateDisplayed(attrType) ? GetPercent(value / 100) : String(Math.floor(value));
}

export function IsSpAttrShow(attrType: number): boolean {
    return [60, 61, 66, 67, 68, 69, 70, 71].includes(attrType);
}
