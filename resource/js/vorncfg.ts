// Switches of this product, read by the game.
globalThis.vq_game_cfg = {
    /** Channels that count as followed without asking. */
    IsCurSDKAutoAdt: () => false,
    showTrelkAct: false,
    showTrelkDown: true,
};
