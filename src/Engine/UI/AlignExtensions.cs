namespace Ironvale.Engine;

internal static class AlignExtensions
{
    /// <summary>The fractions of the free space to the left of and below the aligned element.</summary>
    public static Vector2 Share(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);

    public static float Share(this Align align, Axis axis) => axis == Axis.Horizontal ? align.Share().X : align.Share().Y;
}
