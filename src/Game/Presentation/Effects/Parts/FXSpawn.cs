namespace Ironvale.Game;

/// <summary>Spawns a second pooled effect along with its own, for a part that outlasts the rest, such as a scorch mark.</summary>
public sealed class FXSpawn : FXInterface
{
    public Template? m_FXPrefab;

    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner) =>
        FXManager.Spawn(m_FXPrefab, Transform.Position, Quaternion.Identity, null, autoLifetime: true, owner)
            ?.GetTransform().LocalScale = Transform.LossyScale;
}
