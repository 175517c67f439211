namespace Ironvale.Game;

/// <summary>Spawns a follow-up effect when its own effect is stopped without being killed.</summary>
public sealed class FXOnEnd : FXInterface
{
    public Template? m_FXPrefab;

    private EngineObject? m_Owner;

    protected override void OnPlay(EngineObject? owner) => m_Owner = owner;

    protected override void OnStop(bool kill)
    {
        if (!kill)
            FXManager.Spawn(m_FXPrefab, Transform.Position, Transform.Rotation, Transform.Parent, autoLifetime: true, m_Owner);
    }
}
