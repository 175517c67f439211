/*
 * Queries a circle for the inherited hit, which also carries the action and passive set up in
 * OnInit; subclasses can narrow the targets through GetTargets.
 */
namespace Ironvale.Game;

/// <summary>One hit on every enemy in an area.</summary>
public class DirectDamageSpell : InstantHitSpell
{
    public float m_Radius = 5;
    public TunableActionReference m_Action = new();
    public TunablePassiveReference m_Passive = new();
    public Template? m_AOEFXPrefab;

    public void TuneAtkRadius(float radius) => m_Radius = radius;

    /// <summary>
    /// Takes a positive amount: 30 is stored as -30, since a negative change of health is damage.
    /// </summary>
    public void TuneAtkDmg(float damage) => m_Attack.deltaHP = -damage;

    public override Vector2 GetExtents() => new(m_Radius);

    public override List<Unit> GetTargets(Vector3 position) => QueryArea(position, m_Radius).Query();

    protected override void OnInit() => Carry(m_Action, m_Passive);

    protected override bool OnBegin()
    {
        // The hits land in here; a wasted cast ends without the area effect.
        if (!base.OnBegin())
            return false;
        ShowAtCast(m_AOEFXPrefab, autoLifetime: true);
        return true;
    }
}
