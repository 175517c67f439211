namespace Ironvale.Bench.Play;

/// <summary>
/// How battles end that aren't fought: as they did when bench/Battle measured them, with the sensible attacker in the bases of simulated players and
/// in challenges.
/// </summary>
internal static class Odds
{
    /// <summary>How long a battle lasts.</summary>
    public const int SECONDS = 130;

    /// <summary>The part of the squads that a victory with three stars soaks, and any other battle.</summary>
    private const double SOAKED = .4, ALL_SOAKED = .9;

    /// <summary>For one, two and three stars: how many levels the headquarters may be above the cards for even odds, and how fast the odds change.</summary>
    private static readonly (double Even, double Width)[] s_Duel = [(5.7, 1.6), (2.6, 1), (1.6, .6)], s_Challenge = [(6, 1), (4, .8), (3, .8)];

    /// <param name="dice">Decides.</param>
    /// <param name="isDuel">Against a player.</param>
    /// <param name="above">Levels of the base's headquarters above the squad's cards.</param>
    public static int RollStars(Random dice, bool isDuel, double above)
    {
        double luck = dice.NextDouble();
        return (isDuel ? s_Duel : s_Challenge).Count(star => luck < 1 / (1 + Math.Exp((above - star.Even) / star.Width)));
    }

    public static bool RollSoaked(Random dice, int stars) => dice.NextDouble() < (stars == Spoils.BEST ? SOAKED : ALL_SOAKED);
}
