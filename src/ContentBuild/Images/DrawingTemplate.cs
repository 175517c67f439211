/*
 * Fills the placeholders of an SVG text from a skin's named values. Fill replaces each match by
 * itself: "shape" becomes path data made by Shape, and other words are resolved by Find, which
 * follows values that name other values. Numbers are read and written in the invariant culture.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ironvale.ContentBuild.Images;

/// <summary>
/// SVG text with placeholders: "{accent}" is a named value, "{shape 2 2 60 56 12}" the path of a plate (x, y, width, height, radius) with
/// the skin's round or cut corners.
/// </summary>
public sealed partial class DrawingTemplate(string name, string text)
{
    private const string CORNERS = "corners", CUT = "cut";

    /// <summary>Cut corners look as large as round ones when they are this much shorter.</summary>
    private const float CUT_SHARE = .62f;

    /// <summary>
    /// A positive light brightens named colours only: .2 multiplies their channels by 1.2. Colours
    /// written directly in the SVG text stay as they are.
    /// </summary>
    public string Fill(IReadOnlyDictionary<string, string> values, float light = 0) => PlaceholderPattern().Replace(text, match =>
    {
        string[] words = match.Groups[1].Value.Split(' ');
        if (words[0] == "shape")
            return Shape([.. words[1..].Select(word => float.Parse(Find(word), CultureInfo.InvariantCulture))], values[CORNERS] == CUT);
        string value = Find(words[0]);
        return light > 0 && Color.TryParse(value, out Color color) ? ToHex(color * new Color(1 + light, 1 + light, 1 + light)) : value;

        // With accent = gold and gold = #D4A020, "accent" gives #D4A020. A word without a value is
        // accepted only if it is a number, which is how shape sizes can be literal or named.
        string Find(string word, int steps = 0)
        {
            // A chain without a loop cannot take more steps than there are values.
            if (steps > values.Count)
                throw new InvalidDataException($"{name}: \"{word}\" refers to itself");
            if (!values.TryGetValue(word, out string? found))
                return float.TryParse(word, CultureInfo.InvariantCulture, out _)
                    ? word
                    : throw new InvalidDataException($"{name}: unknown placeholder \"{word}\"");
            return found != word && values.ContainsKey(found) ? Find(found, steps + 1) : found;
        }
    });

    /// <summary>
    /// Keeps the length of "#RRGGBB" and drops whatever follows.
    /// </summary>
    private static string ToHex(Color color) => color.ToString()[..7];

    private static string Shape(float[] size, bool isCut)
    {
        float x = size[0];
        float y = size[1];
        float width = size[2];
        float height = size[3];
        // Half the shorter side is the limit, so that opposite corners cannot overlap. For "2 2 60
        // 56 12" the limit is 28, so round corners keep 12 and cut ones get 7.44.
        float radius = MathF.Min(size[4] * (isCut ? CUT_SHARE : 1), MathF.Min(width, height) / 2);
        float right = x + width, bottom = y + height;
        (float X, float Y)[] stops =
        [
            (x + radius, y), (right - radius, y), (right, y + radius), (right, bottom - radius),
            (right - radius, bottom), (x + radius, bottom), (x, bottom - radius), (x, y + radius),
        ];
        var path = new List<string> { Invariant($"M{stops[0].X} {stops[0].Y}") };
        // The stops run clockwise from the left end of the top edge. Odd steps draw an edge and
        // even ones a corner; step 8 wraps to stop 0 and draws the top left corner.
        for (int i = 1; i <= stops.Length; i++)
        {
            (float toX, float toY) = stops[i % stops.Length];
            path.Add(i % 2 == 1 || isCut ? Invariant($"L{toX} {toY}") : Invariant($"A{radius} {radius} 0 0 1 {toX} {toY}"));
        }

        return string.Concat(path) + "Z";
    }

    private static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex PlaceholderPattern();
}
