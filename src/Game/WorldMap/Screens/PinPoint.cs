namespace Ironvale.Game;

/// <summary>The tip of a plate on the map, which points at the building that the plate is about.</summary>
internal static class PinPoint
{
    public static void Turn(Transform? plate, bool isBelow)
    {
        if (plate?.Find("Point") is not RectTransform point)
            return;
        float inside = MathF.Abs(point.AnchoredPosition.Y);
        point.AnchorMin = point.AnchorMax = new Vector2(.5f, isBelow ? 0 : 1);
        point.AnchoredPosition = new Vector2(0, isBelow ? inside : -inside);
        point.LocalScale = new Vector3(1, isBelow ? 1 : -1, 1);
    }
}
