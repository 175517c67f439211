namespace Ironvale.Game.UI;

/// <summary>An attachment that faces the camera.</summary>
/// <remarks>Unused: without a caller; units have the bars of UnitUIBehaviour.</remarks>
public sealed class UnitBillboard : UnitAttachment
{
    protected override void EachFrame()
    {
        base.EachFrame();
        if (Camera.Main is { } camera)
            Transform.LookAt(camera.Transform.Position);
    }
}
