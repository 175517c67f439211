namespace Ironvale.Game.UI;

/// <summary>Keeps its rectangle over a place in the world, turned towards the middle of the screen if wanted; then its offset turns, too.</summary>
public sealed class UIWorldAnchor : Core.UI.UIWorldAnchor
{
    [Authored] public bool RotateY { get; private set; }

    /// <summary>Turns away from the middle.</summary>
    [Authored] public bool Reverse { get; private set; }

    /// <summary>Stands upright near the middle.</summary>
    [Authored] public bool CheckDistance { get; private set; }

    /// <summary>For those who place things beside it.</summary>
    [Authored] public bool UIOffset { get; private set; }

    protected override void AfterFrame()
    {
        if (BraskUtil.GetMainCamera() is not { } camera || Transform is not RectTransform rect)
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
