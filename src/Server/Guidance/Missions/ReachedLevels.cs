namespace Ironvale.Server;

/// <summary>
/// Computes progress for tasks that depend on state rather than actions: building and card levels, and tutorial steps. Reading the state
/// means that earlier progress counts too.
/// </summary>
internal sealed class ReachedLevels
{
    /// <summary>The key of the lesson about ranks. Its task asks for a rank, which the lesson leaves to the player.</summary>
    public const int FIRST_RANK = 10002;

    /// <summary>The key that the first look at the alliances grants.</summary>
    private const int ALLIANCES_SEEN = 1000;

    private readonly Player m_Player;
    private readonly Dictionary<int, int> m_Buildings;
    private readonly Dictionary<int, int> m_Cards;
    private readonly int m_HighestRank;

    public ReachedLevels(DesignTables tables, Player player)
    {
        m_Player = player;
        m_Buildings = player.Sides.SelectMany(side => new Home(tables, side).Placed)
            .GroupBy(row => row.m_CoreID)
            .ToDictionary(rows => rows.Key, rows => rows.Max(row => row.m_Level));
        m_Cards = player.Belongings.Cards.ToDictionary(card => NameId.Of(card.Key), card => card.Value.Level);
        m_HighestRank = player.Belongings.Cards.Values.Select(card => card.Rank).DefaultIfEmpty().Max();
    }

    /// <summary>The three counters of such a task; null for tasks that count actions.</summary>
    public (int Count, int First, int Second)? Find(AchievableData task) => task.Type switch
    {
        AchievableType.BuildLvl => (GetHighest(m_Buildings, task), 0, 0),
        AchievableType.BuildLvlOr => (0, m_Buildings.GetValueOrDefault(task.m_CardID1), m_Buildings.GetValueOrDefault(task.m_CardID2)),
        AchievableType.UpgradeCard => (GetHighest(m_Cards, task), 0, 0),
        AchievableType.TutorialStep when task.Int1 == FIRST_RANK => (m_HighestRank, 0, 0),
        AchievableType.TutorialStep => (m_Player.Belongings.Keys.Keys.Count(key => task.Int1 <= 0 || key == task.Int1 || key == task.Int2), 0, 0),
        AchievableType.OpenAlliance when m_Player.Owns(ALLIANCES_SEEN) => (1, 0, 0),
        _ => null,
    };

    private static int GetHighest(Dictionary<int, int> levels, AchievableData task) =>
        task.m_CardID1 == CardData.INVALID_ID && task.m_CardID2 == CardData.INVALID_ID
            ? levels.Values.DefaultIfEmpty().Max()
            : Math.Max(levels.GetValueOrDefault(task.m_CardID1), levels.GetValueOrDefault(task.m_CardID2));
}
