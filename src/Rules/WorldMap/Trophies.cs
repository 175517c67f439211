/*
 * Derives the trophies at stake from the gap between the two players.
 */
namespace Ironvale.Rules;

/// <summary>The trophy stakes of a PvP battle.</summary>
public static class Trophies
{
    private const int EVEN_STAKE = 28;
    private const int LEAST_STAKE = 16;
    private const int HIGHEST_STAKE = 40;
    private const int DIFFERENCE_PER_TROPHY = 15;

    /// <summary>
    /// An opponent 100 trophies ahead gives 28 + 6 = 34; one 300 behind gives 28 - 20 = 8, raised
    /// to 16.
    /// </summary>
    public static int GetWin(int ownTrophies, int opponentTrophies) =>
        Math.Clamp(EVEN_STAKE + (opponentTrophies - ownTrophies) / DIFFERENCE_PER_TROPHY, LEAST_STAKE, HIGHEST_STAKE);

    public static int GetLoss(int ownTrophies, int opponentTrophies) => GetWin(ownTrophies, opponentTrophies) / 2;
}
