namespace Ironvale.Game.UI;

/// <summary>
/// The squads of the player of which little is left. Each of them has a small sign on the field and on its card until it is healed or lost. In the moment
/// when it gets that weak, it also calls for help for some seconds, by a large sign, and again only when it has lost half of the rest. The hero and one
/// other squad call at once, as more would tell nobody where to look; further ones do so after them. While the loss of a squad is announced, nobody calls.
/// </summary>
internal static class EndangeredSquad
{
    /// <summary>A squad is marked until it has this share of its health again.</summary>
    private const float HEALED = HealthBar2.ALARMING + .05f;

    /// <summary>From one glow to the next.</summary>
    public const float GLOW_SECONDS = .9f;

    private const float CALL_SECONDS = 3 * GLOW_SECONDS;

    /// <summary>Between the calls of two squads that aren't heroes. In a lost fight, they would call in turn without an end.</summary>
    private const float PAUSE = 4;

    /// <summary>A squad calls again when only this fraction of its health at the last call is left.</summary>
    private const float WORSE = .5f;

    private static readonly List<WeakSquad> s_Weak = [];
    private static double s_PauseEnd, s_LossEnd;

    static EndangeredSquad() => Host.OnReset(Forget);

    /// <summary>From 0 to 1 and back: the squads and their cards glow together, so that they are seen to belong together.</summary>
    public static float Glow => (1 - MathF.Cos((float)(Time.Now % GLOW_SECONDS) * MathF.Tau / GLOW_SECONDS)) / 2;

    /// <summary>The hero, or else the other squad that calls.</summary>
    private static WeakSquad? Next => s_Weak.Find(static squad => squad.IsCalling && squad.IsHero) ?? s_Weak.Find(static squad => squad.IsCalling);

    public static bool IsCalling => Next != null;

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
        s_PauseEnd = s_LossEnd = 0;
    }

    /// <summary>Those who call do so again once the loss of another squad has been announced for so long.</summary>
    public static void AnnounceLoss(float seconds)
    {
        s_LossEnd = Time.Now + seconds;
        s_PauseEnd = 0;
        s_Weak.ForEach(static squad => squad.PutOff());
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

        if (Time.Now < s_LossEnd)
            return;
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
        private float m_NextCall = HealthBar2.ALARMING;

        public UnitSpawningPanel Card => card;

        public bool IsHero => card.GetUnitData()!.IsLeader();

        public bool IsCalling => Time.Now < m_CallEnd;

        public SquadDanger Danger => IsCalling ? SquadDanger.Calling : SquadDanger.Lasting;

        /// <summary>Whether it is in more danger than at its last call.</summary>
        public bool HasNews => card.HealthShare < m_NextCall;

        public void PutOff()
        {
            if (IsCalling)
                (m_CallEnd, m_NextCall) = (0, HealthBar2.ALARMING);
        }

        public void Call() => (m_CallEnd, m_NextCall) = (Time.Now + CALL_SECONDS, card.HealthShare * WORSE);
    }
}
