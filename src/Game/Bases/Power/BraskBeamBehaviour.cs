namespace Ironvale.Game;

/// <summary>A straight beam from its object to its owner's target.</summary>
public sealed class BraskBeamBehaviour : FXInterface
{
    private const float REACH = 10;

    /// <summary>Overrides the owner's target.</summary>
    public Transform? m_OverrideTargetTransform;
    public Unit? m_OverrideTargetUnit;

    /// <summary>Placed where the beam ends.</summary>
    public Transform? m_BeamEnd;

    /// <summary>Ends at the target's surface instead of its centre.</summary>
    public bool m_CheckCollision = true;

    private LineRenderer? m_Line;
    private IAimer? m_Unit;

    public override int Order => 200;

    /// <summary>Updates the beam immediately, for example after the target changed.</summary>
    public void ForceUpdate()
    {
        m_Line ??= Get<LineRenderer>();
        m_Unit ??= Object.GetAbove<IAimer>();
        Vector3 from = Transform.Position, to = from + Transform.Forward * REACH;
        if (m_OverrideTargetTransform.Exists())
            to = m_OverrideTargetTransform.Position;
        Unit? target = m_OverrideTargetUnit.Exists() ? m_OverrideTargetUnit : m_Unit?.GetTarget();
        if (target.Exists())
            to = m_CheckCollision ? target.GetStruckPlace(from) : target.GetDrawnCenter();
        Vector3 way = to - from;
        Util.Normalize(ref way);
        m_Line?.Points = [from, to];
        Transform.Rotation = Maths.Look(way, Transform.Up);
        if (!m_BeamEnd.Exists())
            return;
        m_BeamEnd.Position = to;
        m_BeamEnd.Rotation = Transform.Rotation;
    }

    /// <summary>A pooled beam changes owners, and one on an aiming joint is not a child of its owner.</summary>
    protected override void OnPlay(EngineObject? owner) => m_Unit = (owner as Component)?.Get<IAimer>();

    protected override void AfterFrame() => ForceUpdate();
}
