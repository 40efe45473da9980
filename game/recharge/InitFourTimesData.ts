/** Asks for the recharge activities that pay four times. */
export function InitFourTimesData(): void {}
