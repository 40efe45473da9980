/** To the right and upward, in px. */
export type LookOffset = readonly [x: number, y: number];

/** What a talisman says in one scene. */
export interface LookSpeech {
    /** Lines; "{0}" is the owner. */
    wd: readonly string[];
    /** The longest pause between two lines, and how long one shows; in ms. */
    cd: number;
    st: number;
}

/** How a worn look is drawn. A name that ends in U holds while the wearer faces up, in D while he faces down. */
export interface LookRecord {
    /** Models without and with a mount. Of a mount itself: the halves behind and before its rider. */
    rc?: string;
    mrc?: string;
    /** Second layers of these models. */
    rcB?: string;
    mrcB?: string;
    /** One animation that windows show instead. */
    drc?: string;
    /** Drawn as one half, shown with its mirror image. */
    mirror?: boolean;
    /** Scales. */
    sU?: number;
    sD?: number;
    offU?: LookOffset;
    offD?: LookOffset;
    /** Mounts: where the rider sits. */
    offRoleU?: LookOffset;
    offRoleD?: LookOffset;
    isFly?: boolean;
    /** Dresses: where wings and weapon are attached. */
    offWingU?: LookOffset;
    offWingD?: LookOffset;
    offWpnU?: LookOffset;
    offWpnD?: LookOffset;
    /** Talismans: speech by `SPEAK_SCENE`, and whether it turns round on the player's side of a battle. */
    spk?: Readonly<Record<number, LookSpeech | undefined>>;
    dirChg?: boolean;
    /** Halos: the ring over the head and a glow behind the figure; scale, and place in windows. */
    tag?: { tag_A?: string; tag_B?: string };
    sX?: number;
    oX?: number;
    oY?: number;
    /** Where its table has filed it. */
    job?: number;
    sexAct?: number;
    idx?: number;
}
