namespace Ironvale.Game.UI;

/// <summary>
/// Outlines the squad that is most in danger, and shows who is beating the squad that will fall next, so that the player can answer with a spell:
/// marks run from the enemy to the squad. When several strike it, only the one who does most harm is shown.
/// </summary>
public sealed class ThreatMark : Behaviour
{
    private const float SECONDS_BETWEEN_LOOKS = .25f, OUTLINE_SECONDS = 1.2f * SECONDS_BETWEEN_LOOKS;

    /// <summary>For so long, a blow counts. Even slow guns strike again within that time.</summary>
    private const float MEMORY = 4;

    /// <summary>Another enemy takes the place only with so many times as much harm, or the mark would jump to and fro.</summary>
    private const float CLEARLY_MORE = 1.6f;

    /// <summary>Metres within which everybody sees who strikes whom.</summary>
    private const float CLOSE = 4;

    /// <summary>How high the marks begin and end, as fractions of the height of the enemy and of the squad's member.</summary>
    private const float MUZZLE = .8f, BODY = .45f;

    private const float FADE_SECONDS = .25f;

    private static Unit? s_Enemy;

    private readonly List<(double Time, Unit Enemy, Unit Taker, float Harm)> m_Blows = [];
    private double m_NextLook;

    /// <summary>The member of the squad that carries its bar.</summary>
    private Unit? m_Victim;
    private float m_Alpha;

    [Authored] private RunningMarks m_Marks = null!;
    [Authored] private Color m_Color = Color.White;

    static ThreatMark() => Host.OnReset(static () => s_Enemy = null);

    /// <summary>After the figures have been placed.</summary>
    public override int Order => 250;

    /// <summary>Whether this enemy is beating the squad that is nearest to its end.</summary>
    public static bool IsOn(Unit unit) => s_Enemy == unit;

    protected override void WhenCreated() => Enabled = FigureLook.IsSeen;

    protected override void WhenEnabled() => HitManager.OnHit += OnHit;

    protected override void WhenDisabled()
    {
        HitManager.OnHit -= OnHit;
        s_Enemy = null;
    }

    protected override void AfterFrame()
    {
        if (Time.Now >= m_NextLook)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
            m_Blows.RemoveAll(static blow => blow.Time < Time.Now - MEMORY || !IsFighting(blow.Enemy) || !IsFighting(blow.Taker));
            (s_Enemy, m_Victim) = FindThreat();
            foreach (Unit unit in EndangeredSquad.FindMembers())
                AlertOutline.Show(unit, OUTLINE_SECONDS);
        }

        UpdateMarks();
    }

    private static bool IsFighting(Unit unit) => unit.Exists() && !unit.GetHealth().IsDead();

    /// <summary>Whether a stream joins it to whoever it strikes, beside which the marks would look like a fault in the stream.</summary>
    private static bool Sprays(Unit unit) => unit.GetAction<ConeAttackAction2>() != null;

    private void OnHit(Hit hit)
    {
        float harm = -hit.deltaHealth - hit.deltaArmor;
        if (harm > 0 && hit.giver is { } enemy && hit.taker is { } taker && enemy.GetTeam() == Team.Defender && taker.GetTeam() == Team.Attacker)
            m_Blows.Add((Time.Now, enemy, taker, harm));
    }

    private (Unit? Enemy, Unit? Victim) FindThreat()
    {
        if (VictoryConditions.IsDecided())
            return default;
        (Unit? worst, float most) = (null, 0);
        foreach (IGrouping<Unit, (double, Unit, Unit, float Harm)> blows in
            m_Blows.Where(static blow => EndangeredSquad.IsNext(blow.Taker)).GroupBy(static blow => blow.Enemy))
        {
            float harm = blows.Sum(static blow => blow.Harm) * (blows.Key == s_Enemy ? CLEARLY_MORE : 1);
            if (harm > most)
                (worst, most) = (blows.Key, harm);
        }

        Unit? victim = m_Blows.FindLast(blow => blow.Enemy == worst && EndangeredSquad.IsNext(blow.Taker)).Taker;
        return (worst, victim == null ? null : SquadHealth.Find(victim)?.Bearer ?? victim);
    }

    private void UpdateMarks()
    {
        bool isShown = s_Enemy.Exists() && m_Victim.Exists() && !BraskUtil.UnitsInRange(s_Enemy, m_Victim, CLOSE) && !Sprays(s_Enemy);
        m_Alpha = Maths.MoveTowards(m_Alpha, isShown ? 1 : 0, Time.Step / FADE_SECONDS);
        m_Marks.Enabled = m_Alpha > 0;
        m_Marks.Color = m_Color.WithAlpha(m_Color.A * m_Alpha);
        if (!isShown)
            return;
        m_Marks.Start = At(s_Enemy!, MUZZLE);
        m_Marks.End = At(m_Victim!, BODY);

        static Vector3 At(Unit unit, float height) => unit.GetDrawnPosition() + Vector3.UnitY * (unit.GetDrawHeight() * height);
    }
}
