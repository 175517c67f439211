namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. They stay marked quietly. One of them calls for help: for some seconds when it gets into danger,
/// and again when it is about to be lost and a spell could save it. Only one calls at a time, or nobody would know whom to help.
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
    private const float CALL_SECONDS = 4 * GLOW_SECONDS, QUIET_SECONDS = 4;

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

    public static UnitSpawningPanel? Card { get; private set; }

    /// <summary>From 0 to 1 and back: the squad and its card glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The scale of the signs above the squad and on its card.</summary>
    public static Vector3 SignScale => Vector3.One * (1 + SIGN_GROWTH * Glow);

    public static bool Is(UnitSpawningPanel card) => Card == card;

    public static bool Has(Unit unit) => Card?.GetUnits().Contains(unit) == true;

    public static SquadDanger GetDanger(Unit unit)
    {
        if (Has(unit))
            return SquadDanger.Calling;
        foreach (UnitSpawningPanel card in s_Weak)
        {
            if (card.GetUnits().Contains(unit))
                return SquadDanger.Lasting;
        }

        return SquadDanger.None;
    }

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        s_Weak.Clear();
        if (!VictoryConditions.IsDecided())
            s_Weak.AddRange(hand.OfType<UnitSpawningPanel>().Where(static card => card.IsInDanger));
        if (Card?.IsInDanger == false || Time.Now > s_End || VictoryConditions.IsDecided())
            Card = null;
        bool isQuiet = Time.Now < s_End + QUIET_SECONDS || VictoryConditions.IsDecided();
        bool hasSpell = Array.Exists(hand, static panel => panel is SpellCardPanel spell && spell.CanDo());
        UnitSpawningPanel? next = Card;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is not UnitSpawningPanel card)
                continue;
            if (!card.IsSpawned() || card.HealthShare > RECOVERED)
                card.NextCall = HealthBar2.ALARMING;
            bool isNews = card.IsSpawned() && card.HealthShare < card.NextCall && (hasSpell || card.NextCall > NEARLY_LOST);
            if (isNews && !isQuiet && Card == null && card.HealthShare < (next?.HealthShare ?? 1))
                next = card;
        }

        if (next == null)
            return;

        // Who gets nearer to its end while it calls has said so.
        next.NextCall = next.HealthShare > NEARLY_LOST ? NEARLY_LOST : 0;
        if (next != Card)
            (Card, s_End) = (next, Time.Now + CALL_SECONDS);
    }
}
