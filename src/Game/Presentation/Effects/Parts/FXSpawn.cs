namespace Ironvale.Game;

/// <summary>Spawns another pooled effect at its object, at the same scale: a later blast, or a scorch mark that outlasts the fire.</summary>
public sealed class FXSpawn : FXDelayed
{
    public Template? m_FXPrefab;

    public override bool KeepAlive() => Enabled;

    protected override void Act()
    {
        FXInstance? effect = FXManager.Spawn(m_FXPrefab, Transform.Position, Quaternion.Identity, null, autoLifetime: true);
        effect?.GetTransform().LocalScale = Transform.LossyScale;
    }
}
