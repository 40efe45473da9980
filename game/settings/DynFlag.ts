/** Switches of the running game. */
export const DynFlag = {
    /** The first tap has unlocked sound. */
    CanPlaySound: false,
    IsLogined: false,
    IsLoginEnd: false,
    hasReportLogin: false,
    lastSharedWithoutLogin: false,
    IsNewBie: false,
    HasCreateRole: false,
    /** New players make their role in its window, whatever the build says. */
    roleByWindow: false,
    needSubCode: false,
    needSubCfg: false,
    /** Data tables are read: some, and all. */
    RcCfgLoaded: false,
    isAllCfgLoaded: false,
    hasSubCodeLoaded: false,
};
