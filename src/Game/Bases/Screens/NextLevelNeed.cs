using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What a building's next level still needs besides its price, and the way to it.</summary>
internal static class NextLevelNeed
{
    private static IEnumerable<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    public static bool IsHeadquarters(BuildingData next) => BraskUtil.GetPlayerHQLevel() < next.m_HQUnlockReq;

    public static bool IsPlayerLevel(BuildingData next) =>
        !IsHeadquarters(next) && PlayerWallet.Get()!.GetPlayerLevel() < next.m_PlayerUnlockReq;

    /// <summary>Whether the way leads to the store, where buildings bring XP.</summary>
    public static bool IsInStore(BuildingData next) => IsPlayerLevel(next) && FindPageToBuildFrom() != null;

    /// <summary>Null if nothing is missing.</summary>
    public static string? Describe(BuildingData next) =>
        IsHeadquarters(next) ? BraskUtil.GetNeedsHQText(next.m_HQUnlockReq)
        : IsPlayerLevel(next) ? LocUtil.Localize("Text_DYN_RequiresPlayerLevel", next.m_PlayerUnlockReq)
        : null;

    /// <summary>Opens the upgrade of the headquarters or, for a player level, whatever can be built or upgraded for XP.</summary>
    public static void GoTo(BuildingData next)
    {
        if (IsHeadquarters(next))
        {
            GoToHeadquarters();
            return;
        }

        StorePage? page = FindPageToBuildFrom();
        if (page is { } open)
            ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Need_Level", open, CurrencyType.None);
        else
            ShowUpgrade(Buildings.Where(PlayerBaseConstructionManager.CanUpgrade).MaxBy(GetXP));

        static int GetXP(PlayerBuilding building) => building.GetData().GetNextLevelData()!.m_PlayerXP;
    }

    public static void GoToHeadquarters() => ShowUpgrade(Buildings.FirstOrDefault(static building => building.IsHQ()));

    private static StorePage? FindPageToBuildFrom() => BuildingDB.GetValues()
        .Where(static building => building is { m_Level: 1, m_Hidden: false, m_Class: BuildingClass.Defense or BuildingClass.Support }
            && BraskUtil.BuildingIsPurchasable(building))
        .OrderByDescending(static building => building.m_PlayerXP)
        .Select(static building => (StorePage?)(building.m_Class == BuildingClass.Defense ? StorePage.Defence : StorePage.Support))
        .FirstOrDefault();

    private static void ShowUpgrade(PlayerBuilding? building)
    {
        if (building != null)
            BuildingUpgradeScreen.ShowFor(building);
    }
}
