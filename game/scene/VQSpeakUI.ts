import type { TipsFabaoSaying } from '#types';
import { Component, escapeMarkup, Event, Timer, Tween, type DisplayObjectContainer, type Skin } from '#engine';
import { FrmPlixPath, RandGet, RateHitTest } from '#core';
import { ownName, ROLE_ATTR, SPEAK_SCENE, ui, VQConstVal, type LookRecord, type LookSpeech, type MapRoleBase } from '#game';

/** From the lowest point of a talisman's bob to its bubble. */
export const TALISMAN_OFFY = 10;
/** Margins of the text: on the plain sides, on that of the tail. */
const SPK_NOR_OFF = 10,
    SPK_POINT_OFFY = 21;
/** From the edge of the bubble to its tail. */
const SPK_POINT_OFFX = 10;
const FADE = 200;
/** In a battle it speaks at most once, with this chance in ten-thousandths, after so many ms. */
const BATTLE_CHANCE = 3000,
    BATTLE_DELAY = 100;
/** Where the bubble lies from its point: these bits are added up to a direction. */
const TO_THE_RIGHT = 1,
    BELOW = 2;

/** The bubble in which a talisman talks now and then. Its place is the tip of its tail. */
export class VQSpeakUI extends Component {
    private roleOwner: MapRoleBase | null = null;
    private info: LookRecord | null = null;
    private dstLayer: DisplayObjectContainer | null = null;
    private dir = 0;
    private spkScene: number = SPEAK_SCENE.silent;
    /** The line that shows. */
    private spkCon = '';
    private readonly timer = new Timer(10000, 1);

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = false;
        this.timer.addEventListener(Timer.COMPLETE, this.OnTick, this);
        this.addEventListener(Event.RESIZE, () => this.UpdateDir(this.dir));
    }

    /** Below the talisman, away from its owner. */
    static dirBeside(role: MapRoleBase): number {
        return role.MirrorSign === 1 ? BELOW : BELOW + TO_THE_RIGHT;
    }

    private get parts(): TipsFabaoSaying | null {
        return this.skin ? (this as unknown as TipsFabaoSaying) : null;
    }

    private get speech(): LookSpeech | undefined {
        return this.info?.spk?.[this.spkScene];
    }

    /** @param owner none in a window */
    Create(owner: MapRoleBase | null, info: LookRecord, layer: DisplayObjectContainer, dir: number): void {
        this.Release();
        if (!info.spk) return;
        this.visible = true;
        this.roleOwner = owner;
        this.info = info;
        this.dstLayer = layer;
        this.dir = dir;
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    SetSpkScene(scene: number): void {
        this.spkScene = scene;
        this.timer.stop();
        this.Silence();
        if (scene !== SPEAK_SCENE.battle) this.pause();
        else if (this.speech && RateHitTest(BATTLE_CHANCE)) this.wait(BATTLE_DELAY);
    }

    private pause(): void {
        const half = (this.speech?.cd ?? 0) / 2;
        if (half) this.wait(half + RandGet(half));
    }

    private wait(ms: number): void {
        this.timer.reset();
        this.timer.delay = ms;
        this.timer.start();
    }

    private OnTick(): void {
        if (!this.spkCon) return this.TryToSpeakImm();
        this.Silence();
        if (this.spkScene !== SPEAK_SCENE.battle) this.pause();
    }

    TryToSpeakImm(): void {
        const { speech } = this;
        if (this.spkCon || !speech?.wd.length) return;
        this.Speak(speech.wd[RandGet(speech.wd.length)]);
        this.wait(speech.st);
    }

    /** "{0}" stands for the owner. */
    Speak(text: string): void {
        const { roleOwner: owner, dstLayer } = this;
        if (!dstLayer) return;
        const namesPlayer = this.spkScene === SPEAK_SCENE.owned || this.spkScene === SPEAK_SCENE.offered;
        const name = owner?.AttrMgr.GetAttr(ROLE_ATTR.name, '') || (namesPlayer && ownName());
        this.spkCon = text.replace('{0}', () => escapeMarkup(name || VQConstVal.OWNER_STR));
        if (owner) this.dir = VQSpeakUI.dirBeside(owner);
        Tween.removeAll(this);
        this.alpha = 1;
        dstLayer.addChild(this);
        this.skinName = FrmPlixPath('Tips_fabao_saying');
        this.showLine();
    }

    override setSkin(skin: Skin | null): void {
        super.setSkin(skin);
        this.showLine();
    }

    private showLine(): void {
        ui.SetTextFlow(this.parts?.words, this.spkCon);
        this.UpdateDir(this.dir);
    }

    Silence(immediate = false): void {
        const leave = () => void this.parent?.removeChild(this);
        this.spkCon = '';
        Tween.removeAll(this);
        if (immediate || !this.parent) leave();
        else Tween.get<VQSpeakUI>(this).to({ alpha: 0 }, FADE).call(leave);
    }

    /** @param dir 0 above and to the left of its point; 1 to the right, 2 below, 3 both */
    UpdateDir(dir: number): void {
        const { parts } = this,
            isRight = !!(dir & TO_THE_RIGHT),
            isBelow = !!(dir & BELOW);
        this.dir = dir;
        if (!parts || !this.parent) return;
        parts.bg.scaleX = isRight ? -1 : 1;
        parts.bg.scaleY = isBelow ? -1 : 1;
        parts.words.top = isBelow ? SPK_POINT_OFFY : SPK_NOR_OFF;
        parts.words.bottom = isBelow ? SPK_NOR_OFF : SPK_POINT_OFFY;
        this.anchorOffsetX = isRight ? SPK_POINT_OFFX : this.width - SPK_POINT_OFFX;
        this.anchorOffsetY = isBelow ? 0 : this.height;
    }

    Release(): void {
        this.Silence(true);
        this.timer.stop();
        this.roleOwner = this.info = this.dstLayer = null;
    }
}
