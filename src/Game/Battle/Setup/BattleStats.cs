namespace Ironvale.Game;

/// <summary>What the battle being played or watched has produced so far: stars, used cards, losses.</summary>
public static class BattleStats
{
    private const int MAX_STARS = (int)StarObjective.Last;

    private static readonly List<StarObjective> s_CompletedObjectives = new(MAX_STARS);
    private static readonly List<StarObjective> s_RemainingObjectives = new(MAX_STARS);
    private static readonly HashSet<int> s_KilledUnits = [];
    private static readonly Dictionary<int, int> s_UsedCards = [];
    private static readonly Dictionary<int, int> s_UsedLeaderSpells = [];
    private static readonly List<Loss> s_Losses = [];
    private static readonly HashSet<int> s_DestroyedBuildings = [];
    private static readonly Dictionary<string, int> s_Charges = [];

    static BattleStats()
    {
        ResetStars();
        Host.OnReset(static () =>
        {
            Reset();
            NewStars = -1;
        });
    }

    public enum StarObjective
    {
        BaseDestruction1,
        BaseDestruction2,
        HQDestroyed,

        /// <summary>An empty star slot.</summary>
        Last,
    }

    /// <summary>Set when the battle finishes.</summary>
    public static TimeSpan BattleDuration { get; set; }

    /// <summary>The stars that the last finished battle added to the player's record.</summary>
    public static int NewStars { get; private set; } = -1;

    public static int ObjectivesCompleted => s_CompletedObjectives.Count;

    /// <summary>The player's soldiers who fell to defenders, in that order.</summary>
    public static IReadOnlyList<Loss> Losses => s_Losses;

    /// <summary>Tutorial battles always earn all stars.</summary>
    public static int StarsEarned => TutorialChunkPlayer.IsBaseTutorialComplete() ? s_CompletedObjectives.Count : MAX_STARS;

    public static int MissedStars => MAX_STARS - StarsEarned;

    public static VictoryConditions.BattleResult Result =>
        s_CompletedObjectives.Count == 0 ? VictoryConditions.BattleResult.Defeat : VictoryConditions.BattleResult.Victory;

    /// <summary>Whether winners cheer. With a single star, they are only relieved.</summary>
    public static bool IsTriumph => MissedStars < 2;

    public static void SetNewStars(int value) => NewStars = value;

    public static void SetStarObjectiveComplete(StarObjective objective)
    {
        s_RemainingObjectives.Remove(objective);
        if (!s_CompletedObjectives.Contains(objective))
            s_CompletedObjectives.Add(objective);
    }

    public static bool IsStarObjectiveComplete(StarObjective objective) => s_CompletedObjectives.Contains(objective);

    /// <summary>The star slots list the completed objectives in the order of completion, then the remaining ones.</summary>
    public static bool IsStarObjectiveComplete(int slot, out StarObjective objective)
    {
        int remaining = slot - s_CompletedObjectives.Count;
        objective = remaining < 0 ? s_CompletedObjectives[slot]
            : remaining < s_RemainingObjectives.Count ? s_RemainingObjectives[remaining]
            : StarObjective.Last;
        return remaining < 0;
    }

    /// <summary>A squad of the player's was wiped out.</summary>
    public static void UnitKilled(int cardID) => s_KilledUnits.Add(cardID);

    public static void SoldierLost(Loss loss) => s_Losses.Add(loss);

    public static IReadOnlySet<int> GetKilledUnitIDs() => s_KilledUnits;

    /// <summary>The names of the cards that the battle injured: those wiped out that are not resupplied for free.</summary>
    public static List<string> GetKilledUnits()
    {
        DesignTables tables = DBManager.Tables;
        return
        [
            .. from id in s_KilledUnits
               let card = tables.GetUnitData(id)
               where card != null && !TunableHandle.Create(tables, card, BattleInitData.Get().GetRank(id)).FreeResupply
               select card.m_Name,
        ];
    }

    public static void CardUsed(int cardID) => s_UsedCards[cardID] = GetUsedCardCount(cardID) + 1;

    /// <summary>True from the first card that the player has played.</summary>
    public static bool HasAnyCardBeenUsed => s_UsedCards.Count > 0;

    public static void LeaderSpellUsed(int spellID) => s_UsedLeaderSpells[spellID] = GetUsedLeaderSpellCount(spellID) + 1;

    public static string[] GetUsedCards() => [.. s_UsedCards.Keys.Select(static id => CardDB.Get(id)?.m_Name).OfType<string>()];

    public static int GetUsedCardCount(int cardID) => s_UsedCards.GetValueOrDefault(cardID);

    public static int GetUsedLeaderSpellCount(int spellID) => s_UsedLeaderSpells.GetValueOrDefault(spellID);

    /// <summary>Counts only buildings that the server knows; automatic instance ids are negative.</summary>
    public static void BuildingDestroyed(int buildingID)
    {
        if (buildingID >= 0)
            s_DestroyedBuildings.Add(buildingID);
    }

    public static int[] GetDestroyedBuildings() => [.. s_DestroyedBuildings];

    public static void UpdateCharges(BaseSpell spell) => s_Charges[spell.GetData().m_Name] = spell.GetCharges();

    /// <summary>The remaining charges of each spell that was cast, by its name.</summary>
    public static IReadOnlyDictionary<string, int> GetUsedCharges() => s_Charges;

    public static void Reset()
    {
        BattleDuration = TimeSpan.Zero;
        ResetStars();
        s_KilledUnits.Clear();
        s_Losses.Clear();
        s_UsedCards.Clear();
        s_UsedLeaderSpells.Clear();
        s_DestroyedBuildings.Clear();
        s_Charges.Clear();
        ObjectiveBehaviour.Reset();
    }

    private static void ResetStars()
    {
        s_CompletedObjectives.Clear();
        s_RemainingObjectives.Clear();
        s_RemainingObjectives.AddRange(StarObjective.BaseDestruction1, StarObjective.BaseDestruction2, StarObjective.HQDestroyed);
    }
}
