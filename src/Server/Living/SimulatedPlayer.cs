using System.Globalization;
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>The career of one simulated player, as a function of time.</summary>
/// <param name="Number">From 1; a higher number means more trophies.</param>
internal sealed record SimulatedPlayer(int Number, Chance Chance)
{
    public const int COUNT = 600;

    private const string PREFIX = "s-";
    private const int MOST_TROPHIES = 6500;
    private const double CROWDING = 2.2;
    private const int WAVE = 60, DRIFT_PER_DAY = 15;

    /// <summary>Players with fewer trophies drift less.</summary>
    private const double FULL_DRIFT = 1000;

    private const int LONGEST_AWAY_HOURS = 40;

    /// <summary>
    /// The trophies from which headquarters have each level above the lowest. Players who fight daily win trophies faster than levels, so
    /// after the first days they meet rivals four to six levels ahead. A good player wins about three in four of those battles, and nearly
    /// all against lower ones.
    /// </summary>
    private static readonly int[] s_LevelTrophies =
        [12, 28, 50, 80, 115, 155, 210, 275, 370, 580, 950, 1650, 2400, 3100, 3900, 4700, 5400, 6000];

    public string UserId => PREFIX + Number.ToString("000", CultureInfo.InvariantCulture);

    /// <summary>The faction that the player prefers; the other base is weaker.</summary>
    public Faction Faction => Factions.IntToFaction(Number % 2);

    /// <summary>True for the id of a simulated player.</summary>
    public static bool Has(string userId) => TryGetNumber(userId, out _);

    public static bool TryGetNumber(string userId, out int number)
    {
        number = 0;
        return userId.StartsWith(PREFIX, StringComparison.Ordinal) && int.TryParse(userId.AsSpan(PREFIX.Length), CultureInfo.InvariantCulture, out number);
    }

    public static int GetHqLevel(int trophies) => GeneratedBase.LOWEST_HQ + s_LevelTrophies.Count(from => from <= trophies);

    /// <summary>A wave of some days on top of a drift that turns around every few weeks, so that the world as a whole stays put.</summary>
    public int GetTrophies(Faction faction, long now)
    {
        Chance own = Chance[(int)faction];
        double usual = MOST_TROPHIES * Math.Pow((Number - 0.5) / COUNT, CROWDING) * (faction == Faction ? 1 : own["share"].Between(0.3, 0.9));
        double trophies = usual + Wave(own, now) + (Drift(own, now) * Math.Min(1, usual / FULL_DRIFT));

        // What would leave the range turns back into it.
        return (int)(MOST_TROPHIES - Math.Abs(MOST_TROPHIES - Math.Abs(trophies)));
    }

    /// <summary>Trophies won and lost again within 3 to 9 days.</summary>
    private static double Wave(Chance own, long now)
    {
        double period = own["days"].Between(3.0 * DAY, 9.0 * DAY);
        return WAVE * Math.Sin(Math.Tau * (own["wave"].Fraction + (now / period)));
    }

    /// <summary>Trophies won steadily for 10 to 30 days, then lost as steadily.</summary>
    private static double Drift(Chance own, long now)
    {
        double turnDays = own["turn"].Between(10.0, 30.0), cycle = 2 * turnDays;
        double day = ((double)now / DAY) + (own["drift"].Fraction * cycle);
        double daysFromMiddle = Math.Abs((day % cycle) - turnDays) - (turnDays / 2);
        return daysFromMiddle * own["pace"].Between(0.0, DRIFT_PER_DAY);
    }

    public long GetLastSeen(long now)
    {
        int between = Chance["visits"].Between(2 * HOUR, LONGEST_AWAY_HOURS * HOUR);
        return now - (now + Chance["hour"].Between(0, between)) % between;
    }

    public GeneratedBase GetBase(Faction faction, int trophies) =>
        new(faction, GetHqLevel(trophies), Chance["base"][(int)faction].Between(0, GeneratedBase.VARIANTS - 1));
}
