namespace Ironvale.Bench.Play;

/// <summary>How battles end that aren't fought.</summary>
internal static class Odds
{
    public const int SECONDS = 110;

    /// <summary>The part of a squad's cards that is soaked by a victory with three stars, and by anything less.</summary>
    private const double SOAKED = .4, ALL_SOAKED = .9;

    /// <param name="dice">Decides.</param>
    /// <param name="isDuel">Against a player.</param>
    /// <param name="above">Levels of the base's headquarters above the squad's cards.</param>
    public static int RollStars(Random dice, bool isDuel, double above)
    {
        double strength = (isDuel ? 5.0 : 5.5) - above + (dice.NextDouble() - .5) * 4;
        return strength > 2 ? 3 : strength > 1 ? 2 : strength > 0 ? 1 : 0;
    }

    public static bool RollSoaked(Random dice, int stars) => dice.NextDouble() < (stars == 3 ? SOAKED : ALL_SOAKED);
}
