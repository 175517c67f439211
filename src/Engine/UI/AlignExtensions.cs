namespace Ironvale.Engine;

internal static class AlignExtensions
{
    /// <summary>Share of the free room that lies left of the thing, and below it.</summary>
    public static Vector2 Share(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);

    public static float Share(this Align align, Axis axis) => axis == Axis.Horizontal ? align.Share().X : align.Share().Y;
}
