namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. Their bars and cards show it as long as it lasts. One of those that are being struck calls for
/// help: for some seconds when it gets into danger, and again when it is about to be lost and a spell could save it. When several would, it is the
/// weakest. Then it is quiet for a while, or the sign would soon mean nothing.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>Below this share of its health, a squad calls again.</summary>
    private const float NEARLY_LOST = .13f;

    /// <summary>From this share of its health on, its next danger is news again.</summary>
    private const float RECOVERED = .5f;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    /// <summary>How long a squad calls, and how long it is quiet afterwards.</summary>
    private const float CALL_SECONDS = 5 * GLOW_SECONDS, QUIET_SECONDS = 5;

    /// <summary>How much larger its sign gets each time.</summary>
    private const float SIGN_GROWTH = .2f;

    /// <summary>The cards of all squads of which little is left.</summary>
    private static readonly List<UnitSpawningPanel> s_Weak = [];

    private static double s_End;

    static EndangeredSquad() => Host.OnReset(static () =>
    {
        (Card, s_End) = (null, double.MinValue);
        s_Weak.Clear();
    });

    /// <summary>The squad that calls.</summary>
    public static UnitSpawningPanel? Card { get; private set; }

    /// <summary>From 0 to 1 and back: the squad and its card glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The scale of the signs beside the squad's bar and on its card.</summary>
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
        bool hasSpell = Array.Exists(hand, static panel => panel is SpellCardPanel spell && spell.CanDo());
        UnitSpawningPanel? next = null;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            if (!card.IsSpawned() || card.HealthShare > RECOVERED)
                card.NextCall = HealthBar2.ALARMING;
            if (!card.IsInDanger || VictoryConditions.IsDecided())
                continue;
            s_Weak.Add(card);
            bool isNews = card.HealthShare < card.NextCall && (hasSpell || card.NextCall > NEARLY_LOST);
            if (isNews && card.IsBeingStruck && card.HealthShare < (next?.HealthShare ?? 1))
                next = card;
        }

        if (Card != null && (Time.Now > s_End || !s_Weak.Contains(Card)))
            Card = null;
        if (Card == null && next != null && Time.Now > s_End + QUIET_SECONDS)
            (Card, s_End) = (next, Time.Now + CALL_SECONDS);

        // Who gets nearer to its end while it calls has said so.
        if (Card != null)
            Card.NextCall = Card.HealthShare > NEARLY_LOST ? NEARLY_LOST : 0;
    }
}
