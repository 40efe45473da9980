/** How a worn look is drawn. */
export interface LookRecord {
    /** Models without and with a mount. */
    rc?: string;
    mrc?: string;
    /** Their second layers. */
    rcB?: string;
    mrcB?: string;
    /** One animation that windows show instead. */
    drc?: string;
    /** Drawn as one half, shown with its mirror image. */
    mirror?: boolean;
}
