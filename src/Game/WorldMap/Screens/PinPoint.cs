namespace Ironvale.Game;

/// <summary>The tip of a plate on the map, which points at the building that the plate is about.</summary>
internal static class PinPoint
{
    /// <param name="side">The side of the plate that it is on, as a unit vector.</param>
    /// <param name="along">How far from the middle of a horizontal side, as a share of the plate's width.</param>
    public static void Turn(Transform? plate, Vector2 side, float along = 0)
    {
        if (plate?.Find("Point") is not RectTransform point)
            return;
        float inside = point.AnchoredPosition.Length();
        point.AnchorMin = point.AnchorMax = (Vector2.One + side) / 2 + new Vector2(along, 0);
        point.AnchoredPosition = -side * inside;
        point.LocalScale = Vector3.One;
        point.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(side.X, -side.Y)));
    }
}
