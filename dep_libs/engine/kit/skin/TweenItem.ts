import { Tween } from '../../tween/Tween';
import type { EaseName } from '../../tween/Ease';

/** A step of a tween item: sets values at once, or moves them in a time of ms. */
export interface TweenStep {
    isSet: boolean;
    duration?: number;
    ease?: EaseName;
    props: Record<string, any>;
}

/** The movement that a skin gives one of its objects. */
export class TweenItem {
    target: any = null;
    /** How it plays: `loop` without end. */
    props: { loop?: boolean } | null = null;
    paths: TweenStep[] = [];
    _tween: Tween<any> | null = null;
    _ended: (() => void) | null = null;

    /** Plays from a position in ms. */
    play(position = 0): void {
        this.stop();
        if (!this.target) return;
        const tween = (this._tween = Tween.get<any>(this.target, { loop: !!this.props?.loop, paused: true }));
        for (const s of this.paths) {
            if (s.isSet) tween.set(s.props);
            else tween.to(s.props, s.duration ?? 0, s.ease);
        }
        tween.call(() => {
            if (this.props?.loop) return;
            this._tween = null;
            this._ended?.();
        });
        tween.play(position);
    }

    stop(): void {
        this._tween?.remove();
        this._tween = null;
    }

    get isPlaying(): boolean {
        return this._tween?.isPlaying ?? false;
    }
}
