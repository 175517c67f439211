namespace Ironvale.Bench.Play;

/// <summary>
/// How battles end that aren't fought: as they did in the real game against players, and in bench/Battle in challenges and camps. Luck is spread
/// evenly, so that even a few days show how good the odds are.
/// </summary>
internal sealed class Odds(Random dice)
{
    /// <summary>How long a battle lasts.</summary>
    public const int SECONDS = 130;

    /// <summary>Multiples of it fill the range between 0 and 1 as evenly as possible.</summary>
    private const double GOLDEN_RATIO = .618034;

    /// <summary>The part of the squads that a victory with three stars soaks, and any other battle.</summary>
    private const double SOAKED = .4, ALL_SOAKED = .9;

    /// <summary>For one, two and three stars: how many levels the headquarters may be above the cards for even odds, and how fast the odds change.</summary>
    private static readonly (double Even, double Width)[] s_Duel = [(6.6, 1.2), (2.6, 1), (1.6, .6)], s_Challenge = [(4, 1), (1, .9), (.5, .8)];

    private readonly double[] m_Luck = [dice.NextDouble(), dice.NextDouble()];

    /// <param name="isDuel">Against a player.</param>
    /// <param name="above">Levels of the base's headquarters above the squad's cards.</param>
    public int RollStars(bool isDuel, double above)
    {
        ref double luck = ref m_Luck[isDuel ? 1 : 0];
        luck = (luck + GOLDEN_RATIO) % 1;
        double drawn = luck;
        return (isDuel ? s_Duel : s_Challenge).Count(star => drawn < 1 / (1 + Math.Exp((above - star.Even) / star.Width)));
    }

    public bool RollSoaked(int stars) => dice.NextDouble() < (stars == Spoils.BEST ? SOAKED : ALL_SOAKED);
}
