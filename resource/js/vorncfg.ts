// Switches of this product, read by the game.
globalThis.vq_game_cfg = {
    /** Channels that count as followed without asking. */
    IsCurSDKAutoAdt: () => false,
    /** For an activity of the portal, which has no entry here. */
    showTrelkAct: false,
    showTrelkDown: true,
};
