namespace Ironvale.Game;

/// <summary>Lays its object flat on the wall or the roof that was hit: that is the plane of its x and y axes.</summary>
public sealed class FXOnWall : FXInterface
{
    private FXContact? m_Contact;

    public override void OnInitialize() => m_Contact = Object.GetAbove<FXContact>();

    protected override void OnPlay(EngineObject? owner)
    {
        if (m_Contact?.Wall is { } facing)
            Transform.Rotation = Maths.Look(-facing, Vector3.UnitY);
        else
            Transform.LocalRotation = Quaternion.Identity;
    }
}
