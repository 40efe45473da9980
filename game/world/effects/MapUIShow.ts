/** The banner of an element that restrains another. @stub world */
export class MapUIShow {
    static Pop(_kind: number): void {}
}
