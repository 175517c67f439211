namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. As long as it lasts, their bars glow and have a white frame on the field, where red is for
/// enemies, and are red on their cards. Some of them have nearly fallen, or will soon, as hard as they are struck: the hero calls for help until
/// healed, safe or lost, and so does the first of the others. More calls at once would tell nobody where to look.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>A squad is marked until it has this share of its health again.</summary>
    private const float HEALED = .4f;

    /// <summary>It is in danger when it will have fallen within so many seconds, and safe when it has so many.</summary>
    private const float SOON = 2.5f, SAFE = 4;

    /// <summary>With a smaller share of its health, it is in danger even if nobody strikes it just now.</summary>
    private const float NEARLY_LOST = .2f;

    /// <summary>For so long, a squad stays the most urgent one, even if another has less time left by now.</summary>
    private const float SECONDS_NEXT = 3;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    /// <summary>The cards of all squads of which little is left, and those of them that are in danger.</summary>
    private static readonly List<UnitSpawningPanel> s_Weak = [], s_InDanger = [];

    /// <summary>The hero, or who will fall before all others.</summary>
    private static UnitSpawningPanel? s_Next;
    private static double s_NextChange;

    /// <summary>The weakest of the others in danger while the hero is the most urgent one.</summary>
    private static UnitSpawningPanel? s_Second;

    static EndangeredSquad() => Host.OnReset(Forget);

    /// <summary>From 0 to 1 and back: the squads and their cards glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    public static SquadDanger GetDanger(UnitSpawningPanel card) =>
        card == s_Next || card == s_Second ? SquadDanger.Calling : s_Weak.Contains(card) ? SquadDanger.Lasting : SquadDanger.None;

    /// <summary>Whether the unit's squad will fall before all others.</summary>
    public static bool IsNext(Unit unit) => s_Next?.GetUnits().Contains(unit) == true;

    /// <summary>Returns those of the most urgent squad who stand.</summary>
    public static IEnumerable<Unit> FindMembers() => s_Next?.GetUnits().Where(UnitSpawningPanel.IsAlive) ?? [];

    /// <summary>Returns the card of the unit's squad if little of that is left.</summary>
    public static UnitSpawningPanel? FindWeak(Unit unit)
    {
        foreach (UnitSpawningPanel card in s_Weak)
        {
            if (card.GetUnits().Contains(unit))
                return card;
        }

        return null;
    }

    /// <summary>All danger ends with the battle.</summary>
    public static void Forget()
    {
        (s_Next, s_Second, s_NextChange) = (null, null, double.MinValue);
        s_Weak.Clear();
        s_InDanger.Clear();
    }

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            bool wasInDanger = s_InDanger.Remove(card), wasWeak = s_Weak.Remove(card);
            if (!card.IsSpawned() || VictoryConditions.IsDecided() || card.HealthShare >= (wasWeak ? HEALED : HealthBar2.ALARMING))
                continue;
            s_Weak.Add(card);
            if (card.SecondsLeft < (wasInDanger ? SAFE : SOON) || card.HealthShare < NEARLY_LOST)
                s_InDanger.Add(card);
        }

        FindNext();
        s_Second = s_Next != null && IsHero(s_Next) ? s_InDanger.Where(static card => card != s_Next).MinBy(static card => card.HealthShare) : null;
    }

    private static void FindNext()
    {
        if (s_Next != null && s_InDanger.Contains(s_Next) && Time.Now < s_NextChange)
            return;
        UnitSpawningPanel? next = s_InDanger.MinBy(static card => (!IsHero(card), card.SecondsLeft));
        if (next != s_Next)
            (s_Next, s_NextChange) = (next, Time.Now + SECONDS_NEXT);
    }

    private static bool IsHero(UnitSpawningPanel card) => card.GetUnitData()!.IsLeader();
}
