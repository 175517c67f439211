namespace Ironvale.Game;

/// <summary>
/// The units posted at the base: one hero in the garrison and one flyer on the helipad per faction. An empty string means no unit.
/// </summary>
public static class Posts
{
    private static ExtraData Extras => PlayerData.GetPlayerBaseData().GetExtraData();

    private static bool IsBrask => PlayerWallet.Get()?.GetPlayerFaction() == Faction.Brask;

    /// <summary>Card name of the active faction's hero.</summary>
    public static string Hero
    {
        get => PlayerWallet.Get() == null ? ""
            : IsBrask ? Extras.braskHero
            : Extras.skarnHero;
        set
        {
            if (IsBrask)
                Extras.braskHero = value;
            else
                Extras.skarnHero = value;
        }
    }

    /// <summary>Card name of the active faction's flyer.</summary>
    public static string AirUnit
    {
        get => PlayerWallet.Get() == null ? ""
            : IsBrask ? Extras.m_BraskAirUnit
            : Extras.m_SkarnAirUnit;
        set
        {
            if (IsBrask)
                Extras.m_BraskAirUnit = value;
            else
                Extras.m_SkarnAirUnit = value;
        }
    }

    /// <summary>Saves the posts along with their building. Posting a hero also completes a tip.</summary>
    public static void Save(PlayerBuilding building)
    {
        PlayerBaseMoveManager.DoBuildingMove(building);
        ServerInterface.GetAchievementList();
    }
}
