namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. As long as it lasts, their bars have a white frame on the field, where red is for enemies, and are
/// red on their cards. One that has nearly fallen, or will soon, as hard as it is struck, calls for help for some seconds, and again only when it has
/// become clearly weaker: a sign that stays isn't noticed any more. The hero and one other squad call at once, as more would tell nobody where to look.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>A squad is marked until it has this share of its health again.</summary>
    private const float HEALED = .4f;

    /// <summary>It is in danger when it will have fallen within so many seconds.</summary>
    private const float SOON = 2.5f;

    /// <summary>With a smaller share of its health, it is in danger even if nobody strikes it just now.</summary>
    private const float NEARLY_LOST = .2f;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    private const float CALL_SECONDS = 3 * GLOW_SECONDS;

    /// <summary>Between the calls of two squads that aren't heroes. In a lost fight, they would call in turn without an end.</summary>
    private const float PAUSE = 5;

    /// <summary>A squad calls again when only this fraction of its health at the last call is left.</summary>
    private const float WORSE = .5f;

    private static readonly List<WeakSquad> s_Weak = [];
    private static double s_PauseEnd;

    static EndangeredSquad() => Host.OnReset(Forget);

    /// <summary>From 0 to 1 and back: the squads and their cards glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The hero, or else the other squad that calls.</summary>
    private static WeakSquad? Next => s_Weak.Find(static squad => squad.IsCalling && squad.IsHero) ?? s_Weak.Find(static squad => squad.IsCalling);

    public static SquadDanger GetDanger(UnitSpawningPanel card) => s_Weak.Find(squad => squad.Card == card)?.Danger ?? SquadDanger.None;

    /// <summary>Returns that of the unit's squad.</summary>
    public static SquadDanger GetDanger(Unit unit)
    {
        foreach (WeakSquad squad in s_Weak)
        {
            if (squad.Card.GetUnits().Contains(unit))
                return squad.Danger;
        }

        return SquadDanger.None;
    }

    /// <summary>Whether the unit belongs to the squad that calls the loudest.</summary>
    public static bool IsNext(Unit unit) => Next?.Card.GetUnits().Contains(unit) == true;

    /// <summary>Returns those of that squad who stand.</summary>
    public static IEnumerable<Unit> FindMembers() => Next?.Card.GetUnits().Where(UnitSpawningPanel.IsAlive) ?? [];

    /// <summary>All danger ends with the battle.</summary>
    public static void Forget()
    {
        s_Weak.Clear();
        s_PauseEnd = 0;
    }

    /// <summary>Call it once a frame.</summary>
    public static void Find(APBasePanel?[] hand)
    {
        s_Weak.RemoveAll(static squad => !IsWeak(squad.Card, HEALED));
        foreach (APBasePanel? panel in hand)
        {
            if (panel is UnitSpawningPanel card && IsWeak(card, HealthBar2.ALARMING) && !s_Weak.Exists(squad => squad.Card == card))
                s_Weak.Add(new WeakSquad(card));
        }

        s_Weak.Find(static squad => squad.IsHero && squad.HasNews)?.Call();
        CallOther();
    }

    private static void CallOther()
    {
        if (Time.Now < s_PauseEnd
            || s_Weak.Where(static squad => !squad.IsHero && squad.HasNews).MinBy(static squad => squad.Card.SecondsLeft) is not { } other)
        {
            return;
        }

        other.Call();
        s_PauseEnd = Time.Now + CALL_SECONDS + PAUSE;
    }

    private static bool IsWeak(UnitSpawningPanel card, float least) =>
        card.IsSpawned() && !VictoryConditions.IsDecided() && card.HealthShare < least;

    private sealed class WeakSquad(UnitSpawningPanel card)
    {
        private double m_CallEnd;

        /// <summary>It calls below this share of its health.</summary>
        private float m_NextCall = 1;

        public UnitSpawningPanel Card => card;

        public bool IsHero => card.GetUnitData()!.IsLeader();

        public bool IsCalling => Time.Now < m_CallEnd;

        public SquadDanger Danger => IsCalling ? SquadDanger.Calling : SquadDanger.Lasting;

        /// <summary>Whether it is in more danger than at its last call.</summary>
        public bool HasNews => card.HealthShare < m_NextCall && (card.SecondsLeft < SOON || card.HealthShare < NEARLY_LOST);

        public void Call() => (m_CallEnd, m_NextCall) = (Time.Now + CALL_SECONDS, card.HealthShare * WORSE);
    }
}
