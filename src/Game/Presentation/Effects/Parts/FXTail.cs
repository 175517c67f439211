namespace Ironvale.Game;

/// <summary>Lets the tail of a shot grow out of the muzzle, or it would begin behind whoever shoots.</summary>
public sealed class FXTail : FXInterface, IFXUpdate
{
    /// <summary>What is left of it at the muzzle.</summary>
    private const float LEAST = .02f;

    /// <summary>Its whole length in metres, at its authored size.</summary>
    public float m_Length = 1;

    private Vector3 m_Start;

    public void OnUpdate()
    {
        float whole = m_Length * Transform.Parent!.LossyScale.Z;
        float share = Math.Clamp(Vector3.Distance(Transform.Position, m_Start) / whole, LEAST, 1);
        Transform.LocalScale = Transform.LocalScale with { Z = share };
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Start = Transform.Position;
        OnUpdate();
    }
}
