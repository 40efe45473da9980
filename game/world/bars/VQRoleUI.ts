import type { BattleRoleInfo } from '#types';
import { UIEffect } from '#core';
import {
    BattleMgr,
    CAMP,
    CARD_KIND,
    halos_info,
    HIDE_EXT,
    MainCommon,
    partN,
    ROLE_ATTR,
    ROLE_BARS,
    RoleUIBase,
    TITLE_KIND,
    ui,
    type BattlePrg,
    type MapRoleBase,
} from '#game';

const BUFF_SLOTS = 4;
/** Activity types whose bosses carry the name of their map. */
const NAMED_BOSSES = [29, 32];
/** Life of the camp below, which is the player's, and of the one above. */
const LIFE_BARS: Readonly<Record<number, string>> = { 1: 'role_bar_life_png', 2: 'role_bar_foe_png' };

/** What stands over a role's head: its bars in a battle, title, halo and speech. */
export class VQRoleUI extends RoleUIBase<BattleRoleInfo> {
    private showType: number = ROLE_BARS.none;
    private words: string | null = null;

    constructor() {
        super('BattleRoleInfo');
    }

    /** @param mode see `ROLE_BARS` */
    Create(role: MapRoleBase, mode: number): void {
        this.showType = mode;
        this.words = null;
        this.bind(role);
    }

    protected override onSkin(parts: BattleRoleInfo): void {
        for (const bar of [parts.bloodBar, parts.mpBar, parts.hdBar]) bar.LogWidth();
    }

    protected fill(): void {
        ui.showInLayout(this.parts?.attrInfo, this.showType === ROLE_BARS.battle);
        this.SetWords(this.words);
        ui.SetImg(this.parts?.bloodBar, LIFE_BARS[this.roleOwner?.Camp ?? CAMP.own]);
        this.UpdateHP();
        this.UpdateMP();
        this.UpdateShield();
        this.UpdateBossFlag();
        this.UpdateHonor();
        this.UpdateHalo();
        this.UpdateBuffCount();
        this.updInstrument();
    }

    /** A title moves only on the stage. */
    override _entered(): void {
        super._entered();
        this.UpdateHonor();
    }

    UpdatePos(): void {
        if (!this.parts) return;
        this.x = -this.width / 2;
        this.y = -this.roleOwner!.GetRelRoleH() - this.height;
    }

    UpdateHP(): void {
        this.showShare(this.parts?.bloodBar, ROLE_ATTR.hp, ROLE_ATTR.maxHP);
    }

    UpdateMP(): void {
        this.showShare(this.parts?.mpBar, ROLE_ATTR.mp, ROLE_ATTR.maxMP);
    }

    UpdateShield(): void {
        ui.showInLayout(this.parts?.hudun, this.attr(ROLE_ATTR.shield) > 0);
        this.showShare(this.parts?.hdBar, ROLE_ATTR.shield, ROLE_ATTR.maxShield);
    }

    private showShare(bar: BattlePrg | undefined, attr: number, maxAttr: number): void {
        if (!bar) return;
        bar.visible = this.attr(attr) > 0;
        if (bar.visible) bar.value = Math.min(100, (this.attr(attr) / Math.max(this.attr(maxAttr), 1)) * 100);
    }

    private attr(id: number, none = 0): number {
        return this.roleOwner?.AttrMgr.GetVal(id, none) ?? none;
    }

    UpdateBossFlag(): void {
        const isBoss = !!this.roleOwner?.IsBoss,
            map = isBoss ? BattleMgr.Ins.GetCurActMapData() : null;
        const name = map && NAMED_BOSSES.includes(map.activity_type) ? map.name : '';
        ui.showInLayout(this.parts?.bossFlag, isBoss && !name);
        ui.showInLayout(this.parts?.boss_name, !!name);
        ui.SetText(this.parts?.boss_name, name);
    }

    UpdateHonor(): void {
        const { parts } = this;
        if (!parts) return;
        const icon = this.roleOwner!.GetTitleRes(),
            isHonor = this.attr(ROLE_ATTR.titleKind) === TITLE_KIND.honor;
        UIEffect.DelSeqAni(parts.honorSeq);
        ui.showInLayout(parts.honorSeq, !!icon && isHonor);
        ui.showInLayout(parts.honor, !!icon && !isHonor);
        if (!icon) return;
        const part = isHonor ? parts.honorSeq : parts.honor;
        part.scaleX = part.scaleY = this.attr(ROLE_ATTR.titleScale, 1);
        if (isHonor) MainCommon.SetTitleAni(parts.honorSeq, this.attr(ROLE_ATTR.title));
        else ui.SetImg(parts.honor, icon);
    }

    UpdateHalo(): void {
        const { parts, roleOwner: role } = this;
        if (!parts || !role) return;
        const isHidden = role.CheckHalosExp() || role.setting?.GetExtSS(HIDE_EXT.halos),
            halo = isHidden ? null : halos_info.Ins.Query(this.attr(ROLE_ATTR.halo)),
            effect = parts.haloEffect;
        ui.showInLayout(parts.haloSeq, !!halo);
        effect.releaseEff();
        effect.effect = halo?.tag?.tag_A ?? '';
        effect.scaleX = effect.scaleY = this.attr(ROLE_ATTR.haloScale, 1);
        effect.setAniOffset(this.attr(ROLE_ATTR.haloX), this.attr(ROLE_ATTR.haloY));
        if (this.stage) effect.updEffect();
    }

    /** Only a hero shows how often its buffs have stacked. */
    UpdateBuffCount(): void {
        const { parts, roleOwner: role } = this;
        if (!parts || !role) return;
        const ids = role.cardKind === CARD_KIND.hero ? role.BuffMgr.getBufffArr() : [];
        ui.showInLayout(parts.relationG, ids.length > 0);
        for (let slot = 1; slot <= BUFF_SLOTS; slot++) {
            const id = ids[slot - 1];
            ui.showInLayout(partN(parts, 'relation', slot), id !== undefined);
            if (id === undefined) continue;
            ui.SetImg(partN(parts, 'card_relation', slot), `q8bg_${Math.floor(id / 1000)}_png`);
            ui.SetText(partN(parts, 'num', slot), `${role.BuffMgr.getCountByBuffId(id)} `);
        }
    }

    /** Hides the part, since no instrument has a picture for the head. */
    updInstrument(): void {
        ui.showInLayout(this.parts?.instrumentImg, false);
    }

    SetWords(text: string | null): boolean {
        this.words = text;
        ui.showInLayout(this.parts?.skillT_g, !!text);
        ui.SetText(this.parts?.skillT, text ?? '');
        return true;
    }

    SpeakBattle(text: string | null): boolean {
        return this.SetWords(text);
    }
}
