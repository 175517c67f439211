namespace Ironvale.Game;

/// <summary>Turns a spell's trail away from the hero and passes the hero's position to its material.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class SpellTrailController : FXInterface
{
    /// <summary>The shader vector that receives the position.</summary>
    public string m_PropertyName = "";

    private ParticleRenderer? m_Renderer;
    private int m_PropertyId;
    private Transform? m_CasterTransform;

    protected override void WhenCreated()
    {
        m_CasterTransform = UnitManager.Get()?.GetLeader()?.Transform;
        m_Renderer = Get<ParticleRenderer>();
        m_PropertyId = Shader.Property(m_PropertyName);
    }

    protected override void EachFrame()
    {
        if (!m_CasterTransform.Exists())
            return;
        m_Renderer?.Material?.SetVector(m_PropertyId, new Vector4(m_CasterTransform.Position, 0));
        Transform.Rotation = Maths.Look(Transform.Position - m_CasterTransform.Position, Vector3.UnitY);
    }
}
