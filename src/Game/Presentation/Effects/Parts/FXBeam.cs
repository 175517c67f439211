namespace Ironvale.Game;

/// <summary>Stretches its object along z to the target of the owning unit's action.</summary>
public sealed class FXBeam : FXInterface, IFXUpdate
{
    /// <summary>Kept at the end of the beam, facing back along it.</summary>
    public Transform? m_HitFX;

    /// <summary>The width of each further beam at the same target, as a share of the one before.</summary>
    private const float FURTHER = .72f;

    private static readonly List<FXBeam> s_Playing = [];

    private Unit? m_Target;
    private float m_Width = 1;

    static FXBeam() => Host.OnReset(s_Playing.Clear);

    public void OnUpdate()
    {
        if (!m_Target.Exists())
            return;
        Transform.LocalScale = Aim(Transform, m_Target.GetDrawnCenter(), m_Target.GetExtents().X) with { X = m_Width };
        if (!m_HitFX.Exists())
            return;
        m_HitFX.Position = Transform.Position + Transform.Forward * Transform.LocalScale.Z;
        m_HitFX.Rotation = Maths.Look(-Transform.Forward, Vector3.UnitY);
    }

    /// <summary>Turns a beam of length 1 towards a point.</summary>
    /// <returns>The scale at which it ends <paramref name="gap"/> short of the point.</returns>
    internal static Vector3 Aim(Transform beam, Vector3 point, float gap)
    {
        Vector3 direction = point - beam.Position;
        float distance = Util.Normalize(ref direction);
        beam.Rotation = Maths.Look(direction, Vector3.UnitY);
        return new Vector3(1, 1, distance - gap);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        // An effect that ended by itself was never stopped.
        s_Playing.Remove(this);
        if (owner is Unit unit && unit.GetCurrentAction() is { } action)
            m_Target = action.GetTarget();
        m_Width = 1;
        foreach (FXBeam beam in s_Playing)
            m_Width *= m_Target.Exists() && beam.m_Target == m_Target ? FURTHER : 1;
        s_Playing.Add(this);
        OnUpdate();
    }

    protected override void OnStop(bool kill) => s_Playing.Remove(this);

    protected override void WhenDisabled() => s_Playing.Remove(this);
}
