namespace Ironvale.Game;

/// <summary>
/// Lays its object flat on the wall or the roof that was hit: that is the plane of its x and y axes. It hides it where there is no room for it, such as on
/// wheels and poles.
/// </summary>
public sealed class FXOnWall : FXInterface
{
    /// <summary>Half the width of what lies there, before it is scaled.</summary>
    public float m_Reach = .4f;

    private FXContact? m_Contact;

    /// <summary>After <see cref="FXModest"/> has scaled the hit, and <see cref="FXSubstance"/> has shown the object.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize() => m_Contact = Object.GetAbove<FXContact>();

    protected override void OnPlay(EngineObject? owner)
    {
        if (owner is BuildingUnit building && m_Contact?.Wall is { } facing
            && StruckWall.Carries(building, Transform.Position, facing, m_Reach * Transform.LossyScale.X))
            Transform.Rotation = Maths.Look(-facing, Vector3.UnitY);
        else
            Object.Active = false;
    }
}
