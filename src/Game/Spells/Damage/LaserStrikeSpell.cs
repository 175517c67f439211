namespace Ironvale.Game;

/// <summary>Pushes an action onto the enemies in an area, then strikes the area at listed times. Hiding is no help against it.</summary>
public sealed class LaserStrikeSpell : BaseSpell, ISpellTargeting
{
    /// <summary>Of all strikes together.</summary>
    public float t_AtkDmg = 10;
    public float t_AtkRadius = 5;
    public TunableActionReference m_InitialAction2 = new();
    public Template? m_InitialFXPrefab;
    public Template? m_StrikeFXPrefab;

    /// <summary>Seconds after the cast, above 0.</summary>
    public float[] m_StrikeTimes = [];

    private float m_Timer;

    public override Vector2 GetExtents() => new(t_AtkRadius);

    /// <summary>Without those who hide, or dragging the card would find every mine.</summary>
    public List<Unit> GetTargets(Vector3 position) => QueryArea(position, t_AtkRadius).Query();

    /// <summary>Whoever hides there, or arrives before the last strike, is hit as well.</summary>
    public override bool IsWastedAt(Vector3 position) => false;

    protected override bool IsSpellDone() => m_StrikeTimes.Length == 0 || m_StrikeTimes.Max() <= m_Timer;

    protected override void OnInit() => m_InitialAction2.Instantiate(GetTunableHandle());

    protected override bool OnBegin()
    {
        m_Timer = 0;
        Strike(m_InitialFXPrefab, new AttackInfo(0) { onHitAction2 = m_InitialAction2.Instance });
        return true;
    }

    protected override void OnUpdate()
    {
        float before = m_Timer;
        m_Timer += Time.Step;
        foreach (float time in m_StrikeTimes)
        {
            if (before < time && time <= m_Timer)
                Strike(m_StrikeFXPrefab, new AttackInfo(t_AtkDmg / m_StrikeTimes.Length));
        }
    }

    private void Strike(Template? effect, AttackInfo attack)
    {
        ShowAtCast(effect, autoLifetime: true);
        foreach (Unit unit in FindAll())
            ApplyHit(null, unit, attack);
    }

    /// <summary>A roof gun falls only with its headquarters.</summary>
    private Unit[] FindAll()
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(GetTeam());
        query.SetRange(t_AtkRadius, Transform.Position);
        return [.. query.Query().Where(static unit => unit.GetAction<HQAttackAction2>() == null)];
    }
}
