/*
 * Runs two countdowns from the start of the effect: one to the single strike, the other to the
 * next push of the stun. Both query the area anew, so the strike hits whoever stands there at that
 * moment.
 */
namespace Ironvale.Game;

/// <summary>The hero marks an area with a beam that holds the enemies in it until it strikes.</summary>
public sealed class LaserStrikeLeaderSpell : LeaderSpell
{
    private const float STUN_INTERVAL = 0.5f;
    /// <summary>
    /// Makes each stun last 0.6 seconds against a push every 0.5, so that the hold has no gaps.
    /// </summary>
    private const float STUN_OVERLAP = 0.1f;

    public float m_Radius = 2.5f;
    public Template? m_LaserFXPreafab;
    public TunablePassiveReference m_InitialStun = new();
    public float m_TimeUntilStrike = 2;
    public float m_StrikeDamage = 100;

    private float m_Timer = -1;
    private float m_StunTimer;

    public override Vector2 GetExtents() => new(m_Radius);

    public override List<Unit> GetTargets(Vector3 position) => QueryArea(position, m_Radius).Query();

    /// <summary>
    /// The update that strikes takes the timer below 0, which also marks the spell as done.
    /// </summary>
    protected override bool IsSpellDone() => !IsLeaderAlive || (SpellStarted && m_Timer < 0);

    protected override void OnInit() =>
        (m_InitialStun.Instantiate(GetTunableHandle()) as ScaleSpeedPassive2)?.m_Duration = STUN_INTERVAL + STUN_OVERLAP;

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        m_Timer = m_TimeUntilStrike;
        // At 0, the first time step makes it negative and the first stun follows without a wait.
        m_StunTimer = 0;
        ShowAtCast(m_LaserFXPreafab, autoLifetime: true);
    }

    protected override void OnLeaderSpellUpdate()
    {
        m_Timer -= Time.Step;
        m_StunTimer -= Time.Step;
        if (m_Timer < 0)
        {
            foreach (Unit unit in GetTargets(Transform.Position).ToArray())
                ApplyHit(Leader, unit, new AttackInfo(m_StrikeDamage));
        }
        else if (m_StunTimer < 0)
        {
            // Adding keeps the overshoot, so the rhythm does not drift: -0.02 becomes 0.48.
            m_StunTimer += STUN_INTERVAL;
            foreach (Unit unit in GetTargets(Transform.Position).ToArray())
                unit.PushPassive(m_InitialStun.Instance);
        }
    }
}
