namespace Ironvale.Game.UI;

/// <summary>Keeps its rectangle over a place in the world, turned towards the middle of the screen if wanted.</summary>
public sealed class UIWorldAnchor : Behaviour
{
    /// <summary>None: the place is one of the world.</summary>
    [Authored] public Transform? Parent { get; set; }

    [Authored] public Vector3 LocalPosition { get; set; }
    [Authored] public Vector3 WorldOffset { get; set; }

    /// <summary>Canvas units; turns with the rectangle.</summary>
    [Authored] public Vector2 ScreenOffset { get; set; }

    [Authored] public bool RotateY { get; private set; }

    /// <summary>Turns away from the middle.</summary>
    [Authored] public bool Reverse { get; private set; }

    /// <summary>Stands upright near the middle.</summary>
    [Authored] public bool CheckDistance { get; private set; }

    /// <summary>For those who place things beside it.</summary>
    [Authored] public bool UIOffset { get; private set; }

    public void Anchor(Vector3 worldPosition)
    {
        LocalPosition = Vector3.Zero;
        WorldOffset = worldPosition;
        AfterFrame();
    }

    public void Anchor(Transform? parent, Vector3 offset)
    {
        Parent = parent;
        LocalPosition = offset;
        AfterFrame();
    }

    protected override void AfterFrame()
    {
        if (BraskUtil.GetMainCamera() is not { } camera || Transform is not RectTransform rect)
            return;
        Vector2 screen = Core.UI.UIWorldAnchor.Place(rect, camera, Parent, LocalPosition, WorldOffset);
        if (!RotateY)
            return;
        Quaternion turn = Maths.AngleAxis(AngleAt(screen, camera.PixelSize / 2), Vector3.UnitZ);
        rect.Rotation = turn;
        Vector3 offset = Vector3.Transform(new Vector3(ScreenOffset, 0), turn);
        rect.AnchoredPosition += new Vector2(offset.X, offset.Y);
    }

    private float AngleAt(Vector2 screen, Vector2 middle)
    {
        Vector2 way = Reverse ? screen - middle : middle - screen;
        return CheckDistance && way.Length() <= middle.Y ? 0 : MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI;
    }
}
