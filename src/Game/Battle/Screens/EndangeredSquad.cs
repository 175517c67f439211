namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. The colour of their bars says so as long as it lasts. Those of them that are under fire or nearly
/// beaten are in danger: each has the same sign on the field as on its card, until it is healed, safe or lost. They keep the colour of their side.
/// Only the most urgent one of them moves.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>Below this share of its health, the next blow may be the last one, so that a squad isn't safe anywhere.</summary>
    private const float NEARLY_BEATEN = .25f;

    /// <summary>A squad is in danger until it has this share of its health again.</summary>
    private const float HEALED = .4f;

    /// <summary>The one that falls next will have fallen within so many seconds, and is safe when it has so many.</summary>
    private const float SOON = 5, SAFE = 10;

    /// <summary>For so long, it stays the next one, even if another has less time left by now.</summary>
    private const float SECONDS_NEXT = 3;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    /// <summary>The cards of all squads of which little is left, and those of them that are in danger.</summary>
    private static readonly List<UnitSpawningPanel> s_Weak = [], s_InDanger = [];

    /// <summary>Will fall before all others.</summary>
    private static UnitSpawningPanel? s_Next;
    private static double s_NextChange;

    /// <summary>The most urgent one.</summary>
    private static UnitSpawningPanel? s_Leading;

    static EndangeredSquad() => Host.OnReset(Forget);

    /// <summary>From 0 to 1 and back: the squads and their cards glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    public static bool Is(UnitSpawningPanel card) => s_InDanger.Contains(card);

    /// <summary>Whether the unit's squad will fall before all others.</summary>
    public static bool IsNext(Unit unit) => s_Next?.GetUnits().Contains(unit) == true;

    /// <summary>Whether it is the one that calls the loudest.</summary>
    public static bool IsLeading(UnitSpawningPanel card) => s_Leading == card;

    /// <summary>Returns those of the most urgent squad who stand.</summary>
    public static IEnumerable<Unit> FindMembers() => s_Leading?.GetUnits().Where(UnitSpawningPanel.IsAlive) ?? [];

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
        (s_Next, s_Leading, s_NextChange) = (null, null, double.MinValue);
        s_Weak.Clear();
        s_InDanger.Clear();
    }

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        s_Weak.Clear();
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            bool wasInDanger = s_InDanger.Remove(card);
            if (!card.IsSpawned() || VictoryConditions.IsDecided() || card.HealthShare >= (wasInDanger ? HEALED : HealthBar2.ALARMING))
                continue;
            s_Weak.Add(card);
            if (card.HealthShare < NEARLY_BEATEN || card.IsUnderFire)
                s_InDanger.Add(card);
        }

        FindNext();
        if (s_Next != null || !s_InDanger.Contains(s_Leading!))
            s_Leading = s_Next ?? s_InDanger.MinBy(static card => card.HealthShare);
    }

    private static void FindNext()
    {
        if (s_Next != null && (!s_InDanger.Contains(s_Next) || s_Next.SecondsLeft > SAFE))
            (s_Next, s_NextChange) = (null, Time.Now);
        if (Time.Now < s_NextChange)
            return;
        UnitSpawningPanel? next = s_InDanger.MinBy(static card => card.SecondsLeft);
        if (next != s_Next && next?.SecondsLeft < SOON)
            (s_Next, s_NextChange) = (next, Time.Now + SECONDS_NEXT);
    }
}
