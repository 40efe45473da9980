import { Component } from '#engine';
import { FrmPlixPath } from '#core';
import { s_effect, ui } from '#game';

/** An attribute and what it gained. */
export class UIAttrBase extends Component {
    private effectId = 0;
    private value = 0;

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = false;
        this.anchorOffsetX = 80;
        this.anchorOffsetY = 17;
        this.skinName = FrmPlixPath('Flyaddattribute');
    }

    setAttr(effectId: number, value: number): void {
        this.effectId = effectId;
        this.value = value;
        this.show();
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        this.show();
    }

    private show(): void {
        if (this.effectId) ui.SetText(ui.getCtrl(this, 'attrVal'), `${s_effect.Ins.QueryDesc(this.effectId)} +${this.value}`);
    }
}
