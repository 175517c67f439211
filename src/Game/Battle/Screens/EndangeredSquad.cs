namespace Ironvale.Game.UI;

/// <summary>The squad of the player that is nearest to its end. Only this one warns: when several do, nobody knows whom to help.</summary>
internal static class EndangeredSquad
{
    /// <summary>Another squad takes its place only with a share of its health that is so much lower, or the warning would jump to and fro.</summary>
    private const float CLEARLY_LESS = .08f;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    /// <summary>How much larger its sign gets each time.</summary>
    private const float SIGN_GROWTH = .2f;

    static EndangeredSquad() => Host.OnReset(static () => Card = null);

    public static UnitSpawningPanel? Card { get; private set; }

    /// <summary>From 0 to 1 and back: the squad and its card glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The scale of the signs above the squad and on its card.</summary>
    public static Vector3 SignScale => Vector3.One * (1 + SIGN_GROWTH * Glow);

    public static bool Is(UnitSpawningPanel card) => Card == card;

    public static bool Has(Unit unit) => Card?.GetUnits().Contains(unit) == true;

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        if (Card?.IsInDanger == false)
            Card = null;
        foreach (APBasePanel? panel in hand)
        {
            if (panel is UnitSpawningPanel { IsInDanger: true } card && card.HealthShare < (Card?.HealthShare - CLEARLY_LESS ?? 1))
                Card = card;
        }
    }
}
