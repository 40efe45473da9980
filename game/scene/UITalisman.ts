import { Tween } from '#engine';
import { UIMovedEffect, VQSpeakUI, type LookRecord } from '#game';

const FLOAT = 10,
    FLOAT_MS = 1000;
const BUBBLE_AT = -50;

/** A talisman in a window, where it floats and talks. */
export class UITalisman extends UIMovedEffect {
    private readonly spker = new VQSpeakUI();

    protected move(): void {
        Tween.get(this.ani, { loop: true, override: true })
            .to({ y: -FLOAT }, FLOAT_MS, 'sineOut')
            .to({ y: 0 }, FLOAT_MS, 'sineIn')
            .to({ y: FLOAT }, FLOAT_MS, 'sineOut')
            .to({ y: 0 }, FLOAT_MS, 'sineIn');
    }

    /** @param scene see `SPEAK_SCENE` @param dir where the bubble lies */
    SetInfo(info: LookRecord, scene: number, dir = 0): void {
        this.spker.Create(null, info, this, dir);
        this.spker.SetSpkScene(scene);
        this.spker.SetPos(BUBBLE_AT, BUBBLE_AT);
    }

    TrySpeakImm(): void {
        this.spker.TryToSpeakImm();
    }

    override _left(): void {
        this.spker.Release();
        super._left();
    }
}
