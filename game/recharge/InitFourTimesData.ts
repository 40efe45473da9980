/** Asks for the recharge activities that pay four times. @stub recharge */
export function InitFourTimesData(): void {}
