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

    /// <summary>Opens the upgrade of the headquarters or, for a player level, the store with whatever can be built for XP.</summary>
    public static void GoTo(BuildingData next)
    {
        if (IsHeadquarters(next))
        {
            GoToHeadquarters();
            return;
        }

        if (FindPageToBuildFrom() is { } page)
            ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Need_Level", page, CurrencyType.None);
    }

    /// <summary>Returns the cheapest upgrade that brings the player closer to a missing level; null if something else is missing.</summary>
    public static PlayerBuilding? FindUpgradeForXP(BuildingData next)
    {
        return !IsPlayerLevel(next) ? null
            : Buildings.Where(static building => PlayerBaseConstructionManager.CanUpgrade(building) && GetNext(building).m_PlayerXP > 0)
                .MinBy(static building => GetNext(building).m_CostResourceOil + GetNext(building).m_CostResourceIntel);

        static BuildingData GetNext(PlayerBuilding building) => building.GetData().GetNextLevelData()!;
    }

    public static void GoToHeadquarters() => ShowUpgrade(Buildings.FirstOrDefault(static building => building.IsHQ()));

    public static void ShowUpgrade(PlayerBuilding? building)
    {
        if (building != null)
            BuildingUpgradeScreen.ShowFor(building);
    }

    private static StorePage? FindPageToBuildFrom() => BuildingDB.GetValues()
        .Where(static building => building is { m_Level: 1, m_Hidden: false, m_Class: BuildingClass.Defense or BuildingClass.Support }
            && BraskUtil.BuildingIsPurchasable(building))
        .OrderByDescending(static building => building.m_PlayerXP)
        .Select(static building => (StorePage?)(building.m_Class == BuildingClass.Defense ? StorePage.Defence : StorePage.Support))
        .FirstOrDefault();
}
