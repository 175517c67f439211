namespace Ironvale.Game;

/// <summary>Spawns another pooled effect at its object, at the same scale: a later blast, or a scorch mark that outlasts the fire.</summary>
public sealed class FXSpawn : FXInterface
{
    public Template? m_FXPrefab;

    /// <summary>Seconds after its own effect starts.</summary>
    public float m_Delay;

    private float m_Timer;

    public override bool KeepAlive() => Enabled;

    protected override void OnPlay(EngineObject? owner)
    {
        m_Timer = m_Delay;
        Enabled = true;
    }

    protected override void OnStop(bool kill) => Enabled = false;

    protected override void AfterFrame()
    {
        m_Timer -= Time.Step;
        if (m_Timer > 0)
            return;
        Enabled = false;
        FXInstance? effect = FXManager.Spawn(m_FXPrefab, Transform.Position, Quaternion.Identity, null, autoLifetime: true);
        effect?.GetTransform().LocalScale = Transform.LossyScale;
    }
}
