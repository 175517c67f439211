namespace Ironvale.Game;

/// <summary>The animation in which a unit that cheated death gets its health back. Runs only on request.</summary>
public sealed class CheatDeathAction2 : AnimatorAction2
{
    [Authored] private Template? m_EffectOnCheat;
    [Authored] private TunablePassiveReference[] m_PushPassives = [];

    private float m_HealthRestored;

    public override Priority ActionPriority => Priority.Highest;

    public void SetHealthRestored(float health) => m_HealthRestored = health;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        SetAllowed(false);
        m_PushPassives.InstantiateAll(GetTunableHandle());
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        m_PushPassives.PushAll(m_Unit);
        CheatDeathPassive.Restore(m_Unit, m_HealthRestored, m_EffectOnCheat);
    }
}
