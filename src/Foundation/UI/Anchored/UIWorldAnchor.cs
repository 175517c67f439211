namespace Ironvale.Game.UI;

/// <summary>
/// Keeps its rectangle over a world position and optionally rotates it, with its offset, towards the centre of the screen.
/// </summary>
public sealed class UIWorldAnchor : Core.UI.UIWorldAnchor
{
    [Authored] public bool RotateY { get; private set; }

    /// <summary>Points away from the centre instead.</summary>
    [Authored] public bool Reverse { get; private set; }

    /// <summary>Stays upright near the centre.</summary>
    [Authored] public bool CheckDistance { get; private set; }

    /// <summary>Read by code that places other elements next to it.</summary>
    [Authored] public bool UIOffset { get; private set; }

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera || Transform is not RectTransform rect)
            return;
        Vector2 screen = Place(rect, camera);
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
