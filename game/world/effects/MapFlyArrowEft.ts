import { MapFlyArrow } from '#game';

/** An arrow that plays its animation to the end, also after it has struck. */
export class MapFlyArrowEft extends MapFlyArrow {
    protected override bArrowEft = true;

    override OnUpdate(dt: number): void {
        if (this.mHited && (this.actionTimes < 0 || !this.curAction.isSeqPlaying)) this.Release();
        else super.OnUpdate(dt);
    }
}
