/*
 * Derives the area, centre and edge midpoints of a rectangle from its four world corners. As the
 * index pairs show, corner 0 is bottom left, 1 top left, 2 top right and 3 bottom right. These
 * look-ups refill one shared static array, so each must finish reading it before the next one
 * starts.
 */
namespace Ironvale.Game;

/// <summary>The edges of a rectangle in world space.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class RectTransformExtensions
{
    private static readonly Vector3[] s_WorldCorners = new Vector3[4];

    public static Rect GetWorldRect(this RectTransform rect)
    {
        rect.GetWorldCorners(s_WorldCorners);
        // Corner 2 lies diagonally opposite corner 0, so their difference holds both the width and
        // the height.
        Vector3 corner = s_WorldCorners[0], size = s_WorldCorners[2] - corner;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    public static Vector3 GetWorldCenter(this RectTransform rect) => (rect.GetWorldTop() + rect.GetWorldBottom()) / 2;

    public static Vector3 GetWorldTop(this RectTransform rect) => Middle(rect, 1, 2);

    public static Vector3 GetWorldBottom(this RectTransform rect) => Middle(rect, 0, 3);

    public static Vector3 GetWorldLeft(this RectTransform rect) => Middle(rect, 0, 1);

    public static Vector3 GetWorldRight(this RectTransform rect) => Middle(rect, 2, 3);

    /// <summary>The distance of its lower edge above the parent's.</summary>
    public static float GetDistanceFromBottom(this RectTransform? rect) =>
        rect is { Parent: RectTransform parent } ? (parent.Size.Y * rect.AnchorMin.Y) + rect.OffsetMin.Y : 0;

    private static Vector3 Middle(RectTransform rect, int one, int other)
    {
        rect.GetWorldCorners(s_WorldCorners);
        return (s_WorldCorners[one] + s_WorldCorners[other]) / 2;
    }
}
