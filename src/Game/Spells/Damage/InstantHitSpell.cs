/*
 * Applies one attack to whatever the subclass returns from GetTargets, all within OnBegin;
 * afterwards OnUpdate only counts down. The spell is done when the minimum time is over and no
 * pushed process is still active.
 */
namespace Ironvale.Game;

/// <summary>Hits its targets at once, and stays active as long as the behaviours that the hits pushed.</summary>
public abstract class InstantHitSpell : BaseSpell, ISpellTargeting
{
    private const float MIN_SECONDS = 0.5f;

    public AttackInfo m_Attack = new(10);
    public Template? m_HitFXPrefab;

    private readonly List<UnitProcess?> m_Pushed = [];
    private float m_Timer = -1;

    public abstract List<Unit> GetTargets(Vector3 position);

    protected override bool IsSpellDone() => m_Timer <= 0 && !m_Pushed.Exists(static process => process.Exists() && process.IsActive);

    protected override bool OnBegin()
    {
        if (IsWasted())
            return false;

        m_Timer = MIN_SECONDS;
        m_Pushed.Clear();
        // Copied, because the list may belong to the shared unit query, which a hit could run
        // again.
        foreach (Unit unit in GetTargets(Transform.Position).ToArray())
        {
            Hit hit = ApplyHit(null, unit, m_Attack);
            m_Pushed.AddRange(hit.pushedAction, hit.pushedPassive);
            ShowOn(unit, m_HitFXPrefab);
        }

        return true;
    }

    protected override void OnUpdate() => m_Timer -= Time.Step;

    /// <summary>
    /// Call it before the first cast, as from OnInit, since OnBegin passes m_Attack on as it is.
    /// </summary>
    protected void Carry(TunableActionReference action, TunablePassiveReference passive)
    {
        m_Attack.onHitAction2 = action.Instantiate(GetTunableHandle());
        m_Attack.onHitPassive2 = passive.Instantiate(GetTunableHandle());
    }
}
