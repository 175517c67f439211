/*
 * Supplies the list with invented entries: Invent makes a run of consecutive places, and
 * ListItemType names the row class that displays them.
 */
namespace Ironvale.Game.Developer;

/// <summary>A made-up player on a made-up leaderboard.</summary>
internal sealed record Leader(int Place, string Name, Faction Side, int Trophies) : ScrollBox2DataSource
{
    private const int BEST = 9_000;

    public Type ListItemType => typeof(LeaderRow);

    /// <summary>
    /// Trophies fall by three for every four places: place 1 has 9000, place 100 has 8925 and place
    /// 10,000 has 1500. From 12,000 on they stay at 0.
    /// </summary>
    public static List<Leader> Invent(int from, int count)
    {
        var dice = new Random(from);
        return [.. Enumerable.Range(from, count).Select(place =>
        {
            Faction side = dice.Next(2) == 0 ? Faction.Brask : Faction.Skarn;
            return new Leader(place, RandomNames.DrawPlayer(DBManager.Tables, side, dice.Next), side, Math.Max(0, BEST - place * 3 / 4));
        })];
    }
}
