namespace Ironvale.Game.UI;

/// <summary>An attachment that faces the camera.</summary>
public sealed class UnitBillboard : UnitAttachment
{
    protected override void EachFrame()
    {
        base.EachFrame();
        if (Camera.Main is { } camera)
            Transform.LookAt(camera.Transform.Position);
    }
}
