namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. The colour of their bars says so as long as it lasts. One of them calls for help: the one
/// that will fall next at the rate at which it is being beaten. The sign stays with it for some seconds, or until it has fallen or is left alone.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>A squad calls that will have fallen within so many seconds, and until it has so many.</summary>
    private const float SOON = 4, SAFE = 8;

    /// <summary>After a squad has called, it is quiet for so long: a sign that is always there alarms nobody.</summary>
    private const float QUIET_SECONDS = 8;

    /// <summary>No squad calls longer than that: who hasn't helped it by then won't.</summary>
    private const float LONGEST_SECONDS = 5;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    /// <summary>How much larger its sign gets each time.</summary>
    private const float SIGN_GROWTH = .2f;

    /// <summary>The cards of all squads of which little is left.</summary>
    private static readonly List<UnitSpawningPanel> s_Weak = [];

    /// <summary>Until then, no other squad calls, and the present one does at most.</summary>
    private static double s_NextCall, s_CallEnd;

    static EndangeredSquad() => Host.OnReset(static () =>
    {
        (Card, s_NextCall) = (null, double.MinValue);
        s_Weak.Clear();
    });

    /// <summary>The squad that calls.</summary>
    public static UnitSpawningPanel? Card { get; private set; }

    /// <summary>The member above whom the squad that calls has its sign.</summary>
    public static Unit? Bearer => Card?.GetUnits().Find(UnitSpawningPanel.IsAlive) is { } unit ? SquadHealth.Find(unit)?.Bearer ?? unit : null;

    /// <summary>From 0 to 1 and back: the squad and its card glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The scale of the signs on the squad's bar and on its card.</summary>
    public static Vector3 SignScale => Vector3.One * (1 + SIGN_GROWTH * Glow);

    public static bool Is(UnitSpawningPanel card) => Card == card;

    public static bool Has(Unit unit) => Card?.GetUnits().Contains(unit) == true;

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

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        s_Weak.Clear();
        UnitSpawningPanel? next = null;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel { IsInDanger: true } card || VictoryConditions.IsDecided())
                continue;
            s_Weak.Add(card);
            if (card.SecondsLeft < (next?.SecondsLeft ?? SOON))
                next = card;
        }

        if (Card != null && (!s_Weak.Contains(Card) || Card.SecondsLeft > SAFE || Time.Now >= s_CallEnd))
            (Card, s_NextCall) = (null, Time.Now + QUIET_SECONDS);
        if (Card == null && Time.Now >= s_NextCall)
            (Card, s_CallEnd) = (next, Time.Now + LONGEST_SECONDS);
    }
}
