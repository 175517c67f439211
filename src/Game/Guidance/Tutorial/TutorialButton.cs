namespace Ironvale.Game;

/// <summary>The UI elements that tutorial steps can point at.</summary>
public enum TutorialButton
{
    None,
    HeroSlot,
    StoreButton,
    DefenseTab,
    BuildMGTurret,
    BuildingAccept,
    UpgradeBuilding,
    StartUpgrade,
    InstantUpgrade,
    SpeedUpBuilding,
    Cargo,
    CargoUnlock,
    CargoUnlockPopup,
    CargoUnlockNowPopup,
    HeroSelect,
    CloseHeroSelect,
    Battle,
    Map,
    Base,
    HeroUse,
    CargoUnlockNow,
    EquipSquad,
    OilProd,
    UnitSlot,
    UnitSelect,
    APBar,
    BaseHUDAchievements,
    CollectAhievement,
    CloseAchievement,
    InstantUpgradeBigPanel,
    ConfirmHardCurrency,
    CollectOilButton,
    BaseHUDUnits,
    UpgradeUnitOpenUnit,
    UpgradeUnitStartUpgrade,
    BattleStar02,
    PostBattleStar,
    PostBattleResources,
    PostBattleRewards_Trophies,
    PostBattleRewards_VictoryCargo,
    PostBattleRewards_BattleCargo,
    BattleStar03,
    SupportTab,
    TipCollect,
    BeginSupplyUnit,
    CampaignBattle,
    CampaignNode,
    BuildRadar,
    CompleteSupplyUnit,
    InstantBuildBuilding,
    StoreBundleItem,
    StoreBundlePurchase,
    StoreBundleConfirmPurchase,
    LockerRoomHeroSelect,
    StoreResourceConfirmPurchase,
    CargoCloseSequence,
    RankUpUnit_OpenUnit,
    RankUpUnit_RankTab,
    RankUpUnit_RankUp,

    /// <summary>The close button of the topmost screen; it needs no registration.</summary>
    Back,

    /// <summary>Opens the crate of the first slot.</summary>
    CargoOpen,

    /// <summary>The flare above the card of the squad that landed last.</summary>
    SquadFlare,

    /// <summary>The row of cards in a battle.</summary>
    BattleCards,

    /// <summary>The first spell of the hero who is on the field.</summary>
    HeroSpell,
}
