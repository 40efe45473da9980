/** An effect above the windows, which fades out when it has played. */
export class ScreeEffect {
    Create(_name: string, _x: number, _y: number, _scaleX: number, _scaleY: number): boolean {
        return false;
    }

    Load(): void {}
}
