namespace Ironvale.Game;

/// <summary>Who is posted at home: a hero in the garrison, a flyer on the helipad, one of each for every side. Empty texts are nobody.</summary>
public static class Posts
{
    private static PlayerBaseData.ExtraData Extras => PlayerData.GetPlayerBaseData().GetExtraData();

    private static bool IsBrask => PlayerWallet.Get()?.GetPlayerFaction() == Faction.Brask;

    /// <summary>Card name of the played side's hero.</summary>
    public static string Hero
    {
        get => PlayerWallet.Get() == null ? "" : IsBrask ? Extras.braskHero : Extras.skarnHero;
        set
        {
            if (IsBrask)
                Extras.braskHero = value;
            else
                Extras.skarnHero = value;
        }
    }

    /// <summary>Card name of the played side's flyer.</summary>
    public static string AirUnit
    {
        get => PlayerWallet.Get() == null ? "" : IsBrask ? Extras.m_BraskAirUnit : Extras.m_SkarnAirUnit;
        set
        {
            if (IsBrask)
                Extras.m_BraskAirUnit = value;
            else
                Extras.m_SkarnAirUnit = value;
        }
    }
}
