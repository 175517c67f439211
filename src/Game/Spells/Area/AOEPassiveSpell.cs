namespace Ironvale.Game;

/// <summary>Pushes a passive onto the units in an area once, and stays active as long as any of them has it.</summary>
public sealed class AOEPassiveSpell : BaseSpell, ISpellTargeting
{
    /// <summary>A pushed passive begins only at its unit's next update.</summary>
    private const int MIN_FRAMES = 2;

    public PassiveType m_Type;
    public float m_Radius = 10;
    public Template? m_FXPrefab;
    public Template? m_FXOnHitPrefab;
    public TunablePassiveReference m_Passive2 = new();

    private readonly List<Passive2> m_Passives = [];
    private int m_Frames;

    public void TuneShieldRadiusMeters(float radius) => m_Radius = radius;

    public override Vector2 GetExtents() => new(m_Radius);

    /// <summary>Leaves out who can't take the passive, such as a machine that a song does not hurry.</summary>
    public List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, m_Radius, m_Type);
        if (m_Passive2.Instance is { } passive)
            query.AddProcess(passive);
        return query.Query();
    }

    protected override bool IsSpellDone() => m_Frames >= MIN_FRAMES && !m_Passives.Exists(static passive => passive.Exists() && passive.IsActive);

    protected override void OnInit() => m_Passive2.Instantiate(GetTunableHandle());

    protected override bool OnBegin()
    {
        if (IsWasted())
            return false;

        m_Passives.Clear();
        foreach (Unit unit in GetTargets(Transform.Position).ToArray())
        {
            if (unit.PushPassive(m_Passive2.Instance) is { } pushed)
                m_Passives.Add(pushed);
            ShowOn(unit, m_FXOnHitPrefab);
        }

        if (m_Passives.Count > 0)
        {
            m_Frames = 0;
            ShowAtCast(m_FXPrefab, autoLifetime: true);
        }

        return true;
    }

    protected override void OnUpdate() => m_Frames++;
}
