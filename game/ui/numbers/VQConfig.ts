/** How a number rises in three steps; points and ms. */
interface Rise {
    u0: number;
    u1: number;
    u2: number;
    ut0: number;
    ut1: number;
    ut2: number;
}
/** How it grows: from `s0` over `s1` to `s2`, in two times of ms. */
interface Grow {
    s0: number;
    s1: number;
    s2: number;
    st0: number;
    st1: number;
}
/** When it begins to fade, and how long that takes, in ms. */
interface Fade {
    delayTime: number;
    keepTime: number;
}

/** Motions of the floating numbers. */
const DigitalVar = {
    uping: { u0: 46, u1: 8, u2: 34, ut0: 160, ut1: 260, ut2: 360 } as Rise,
    scale: { s0: 0.5, s1: 1.15, s2: 1, st0: 120, st1: 100 } as Grow,
    disapper: { delayTime: 480, keepTime: 300 } as Fade,

    upingskill: { u0: 60, u1: 10, u2: 40, ut0: 180, ut1: 340, ut2: 380 } as Rise,
    scaleskill: { s0: 0.4, s1: 1.45, s2: 1.15, st0: 120, st1: 120 } as Grow,
    disapperskill: { delayTime: 600, keepTime: 300 } as Fade,

    upingzg_click: { u0: 70, u1: 30, u2: 20, ut0: 200, ut1: 200, ut2: 200 } as Rise,
    scalezg_click: { s0: 0.6, s1: 1.3, s2: 0.9, st0: 100, st1: 140 } as Grow,
    disapperzg_click: { delayTime: 340, keepTime: 260 } as Fade,

    uping_dro_pmoney: { u0: 34, u1: 20, u2: 20, ut0: 200, ut1: 400, ut2: 400 } as Rise,
    scale_drop_money: { s0: 0.5, s1: 0.9, s2: 0.8, st0: 140, st1: 100 } as Grow,
    disapper_drop_money: { delayTime: 640, keepTime: 360 } as Fade,

    upingbloodrestore: { u0: 26, u1: 20, u2: 30, ut0: 200, ut1: 360, ut2: 400 } as Rise,
    scalebloodrestore: { s0: 0.6, s1: 1.05, s2: 1, st0: 160, st1: 100 } as Grow,
    disapperbloodrestore: { delayTime: 640, keepTime: 320 } as Fade,
};

export const VQConfig = { DigitalVar };
