/*
 * Pushes a passive that names this unit as the taunter onto the enemies in its radius. The taunter
 * is set once at initialization, before any push, and its ID is carried into the pushed copies.
 * Each animator event queries and pushes anew.
 */
namespace Ironvale.Game;

/// <summary>Makes every enemy nearby prefer this unit as its target.</summary>
public sealed class TauntAction2 : AnimatorAction2
{
    public TunablePassiveReference m_TauntPassive = new();

    /// <summary>Runs while the unit walks to the spot where it taunts.</summary>
    public TunablePassiveReference m_MovePassive = new();
    public float t_TauntRadius = 5;

    private readonly List<Unit> m_Taunted = [];

    public override Priority ActionPriority => Priority.Spell;

    public override Vector3 GetExtents() => new(t_TauntRadius);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_TauntPassive.Instantiate(GetTunableHandle());
        (m_TauntPassive.Instance as TauntedPassive2)?.SetTarget(m_Unit);
        m_MovePassive.Instantiate(GetTunableHandle());
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        UnitQuery query = QueryEnemies();
        query.SetRange(t_TauntRadius, m_Unit.GetPosition());
        // The action's own list is filled, because a push may run the shared query again during
        // the loop.
        m_Taunted.Clear();
        query.Query(m_Taunted);
        foreach (Unit enemy in m_Taunted)
            enemy.PushPassive(m_TauntPassive.Instance);
    }
}
