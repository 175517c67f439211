namespace Ironvale.Game;

/// <summary>Damages the enemies in an area in pulses, or heals the own soldiers when its total is positive.</summary>
public sealed class DamageSpell : RepeatingSpell
{
    /// <summary>Over all pulses; negative is damage.</summary>
    public float t_TotalDamage = 10;
    public float t_Range = 10;
    public int m_Hits = 10;
    public float m_TimeBetweenHits = 1;
    public Template? m_FXPrefab;
    public Template? m_OnHitPrefab;

    protected override int Pulses => m_Hits;

    protected override float Interval => m_TimeBetweenHits;

    protected override float DeltaHP => t_TotalDamage / m_Hits;

    protected override Template? AreaEffect => m_FXPrefab;

    protected override Template? HitEffect => m_OnHitPrefab;

    public override Vector2 GetExtents() => new(t_Range);

    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, t_Range, t_TotalDamage < 0 ? PassiveType.Debuff : PassiveType.Buff);
        query.ValidTarget();
        return query.Query();
    }
}
