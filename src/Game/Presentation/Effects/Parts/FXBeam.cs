namespace Ironvale.Game;

/// <summary>Stretches its object along z to the target of the owning unit's action.</summary>
public sealed class FXBeam : FXInterface, IFXUpdate
{
    /// <summary>Kept at the end of the beam, facing back along it.</summary>
    public Transform? m_HitFX;

    private Unit? m_Target;

    public void OnUpdate()
    {
        if (!m_Target.Exists())
            return;
        Transform.LocalScale = Aim(Transform, m_Target.GetDrawnCenter(), m_Target.GetExtents().X);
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
        if (owner is Unit unit && unit.GetCurrentAction() is { } action)
            m_Target = action.GetTarget();
        OnUpdate();
    }
}
