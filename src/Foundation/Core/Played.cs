namespace Ironvale.Game;

/// <summary>The account that is logged in, and the side it plays. <c>PlayerWallet</c> sets them.</summary>
public static class Played
{
    static Played() => Host.OnReset(static () =>
    {
        UserID = "";
        Side = AllianceSide = Faction.None;
    });

    /// <summary>Empty before the login.</summary>
    public static string UserID { get; internal set; } = "";

    public static Faction Side { get; internal set; }

    /// <summary>None without an alliance.</summary>
    public static Faction AllianceSide { get; internal set; }

    /// <summary>Names and draws the alliance currency, also for a player without an alliance.</summary>
    public static Faction AllianceCurrencySide => AllianceSide == Faction.None ? Side : AllianceSide;
}
