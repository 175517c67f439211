using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// A bold picture of what a spell does to those in its circle, as simple as the pictures of statuses, whose grid it has: 64 units, from the upper left.
/// </summary>
/// <param name="Parts">Are painted one after the other.</param>
internal sealed record SpellSign(params SpellSign.Part[] Parts)
{
    private static readonly Part s_Eye = Face([.. Arc(32, 52, 36, 213, 327), .. Arc(32, 12, 36, 33, 147)]);

    public static SpellSign Slower { get; } = new(Line(9, (6, 55), (46, 55), (54, 52), (57, 44), (57, 27)),
        Line(6, (56, 29), (50, 12)), Line(6, (57, 29), (63, 12)), Disc(26, 29, 22),
        Cut(6, [.. Enumerable.Range(0, 15).Select(static step => V(26, 29) + GroundPainter.At(step * 38, 1.5f + step))]));

    public static SpellSign Exposed { get; } = new(Face([V(32, 4), V(56, 12), V(55, 34), V(47, 49), V(32, 60), V(17, 49), V(9, 34), V(8, 12)]),
        Cut(8, V(38, 2), V(25, 25), V(39, 34), V(28, 62)));

    public static SpellSign Attracted { get; } = new(new Part([V(13, 8), V(13, 30), .. Arc(32, 32, 19, 180, 0), V(51, 30), V(51, 8)], 16, false),
        Cut(5, V(3, 21), V(23, 21)), Cut(5, V(41, 21), V(61, 21)));

    public static SpellSign Unpowered { get; } = new(Face([V(41, 0), V(10, 37), V(31, 37), V(37, 26)]), Face([V(23, 64), V(54, 27), V(33, 27), V(27, 38)]));

    public static SpellSign Stronger { get; } = new(Line(12, (32, 60), (32, 14)), Line(12, (9, 34), (32, 10), (55, 34)));

    public static SpellSign Healed { get; } = new(Line(19, (32, 5), (32, 59)), Line(19, (5, 32), (59, 32)));

    public static SpellSign Charged { get; } = new(Disc(32, 32, 28), Cut(4, Arc(32, 32, 19, 0, 360)), Cut(8, V(32, 22), V(32, 42)));

    public static SpellSign Stunned { get; } = new(Face(Star(5, 31, 14)));

    public static SpellSign Struck { get; } = new(Face(Star(9, 31, 18)), new Part(Star(9, 15, 8), 0, true));

    public static SpellSign Slashed { get; } = new(Line(9, (6, 42), (26, 6)), Line(9, (18, 56), (46, 8)), Line(9, (38, 58), (58, 22)));

    public static SpellSign Seen { get; } = new(s_Eye, Disc(32, 32, 11) with { IsDark = true });

    public static SpellSign Hidden { get; } = new(s_Eye, Disc(32, 32, 11) with { IsDark = true }, Cut(13, V(12, 12), V(52, 52)), Line(6, (9, 9), (55, 55)));

    public static SpellSign Joined { get; } = new(Disc(32, 17, 13), Face([V(8, 60), V(11, 42), V(22, 34), V(42, 34), V(53, 42), V(56, 60)]));

    public static SpellSign Asleep { get; } = new(Line(11, (12, 11), (50, 11), (14, 53), (52, 53)));

    private static Part Face(Vector2[] outline) => new(outline, 0, false);

    private static Part Line(float width, params (float X, float Y)[] way) => new([.. way.Select(static point => V(point.X, point.Y))], width, false);

    private static Part Cut(float width, params Vector2[] way) => new(way, width, true);

    private static Part Disc(float x, float y, float radius) => Face(Arc(x, y, radius, 0, 337.5f));

    private static Vector2[] Arc(float x, float y, float radius, float from, float to) =>
        [.. Enumerable.Range(0, 16).Select(step => V(x, y) + GroundPainter.At(float.Lerp(from, to, step / 15f), radius))];

    private static Vector2[] Star(int tips, float outer, float inner) =>
        [.. Enumerable.Range(0, tips * 2).Select(corner => V(32, 32) + GroundPainter.At(corner * 180f / tips - 90, corner % 2 == 0 ? outer : inner))];

    /// <param name="Points">Of a way, or of an outline.</param>
    /// <param name="Width">Of the way, or 0 for a surface.</param>
    internal readonly record struct Part(Vector2[] Points, float Width, bool IsDark);
}
