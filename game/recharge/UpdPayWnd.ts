/** Offers the windows of the recharge, or takes them away, as the settings say now. @stub recharge */
export function UpdPayWnd(): void {}
