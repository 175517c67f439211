namespace Ironvale.Game;

/// <summary>
/// The few buildings whose upgrade helps the player most among those that can be upgraded at once: the headquarters, then stores that are too small,
/// or else what brings the most XP.
/// </summary>
internal static class KeyUpgrades
{
    private const int MOST = 3;

    /// <summary>Seconds between two choices.</summary>
    private const float INTERVAL = .5f;

    /// <summary>The ids of the buildings.</summary>
    private static int[] s_Chosen = [];

    private static double s_NextChoice;

    static KeyUpgrades() => Host.OnReset(static () => (s_Chosen, s_NextChoice) = ([], 0));

    public static bool Contains(PlayerBuilding building)
    {
        if (Time.RealNow >= s_NextChoice)
        {
            s_NextChoice = Time.RealNow + INTERVAL;
            PlayerBuilding[] ready = [.. PlayerData.GetPlayerBaseData().GetBuildings().Where(PlayerBaseConstructionManager.CanUpgradeAtOnce)];
            s_Chosen = Array.ConvertAll(Choose(ready), static building => building.GetBuildingID());
        }

        return Array.IndexOf(s_Chosen, building.GetBuildingID()) >= 0;
    }

    private static PlayerBuilding[] Choose(PlayerBuilding[] buildings)
    {
        PlayerBuilding[] urgent =
        [
            .. buildings.Where(static building => building.IsHQ()),
            .. buildings.Where(static building => !building.IsHQ() && PlayerBaseConstructionManager.IsStoreTooSmall(building)),
        ];
        return urgent.Length > 0 ? urgent[..Math.Min(urgent.Length, MOST)]
            : [.. buildings.OrderByDescending(static building => building.GetData().GetNextLevelData()!.m_PlayerXP).Take(1)];
    }
}
