using System.Globalization;

namespace Ironvale.Game.Core;

/// <summary>Named colours and hex colour parsing.</summary>
public static class ColorConst
{
    public static Color DarkGreen { get; } = new(0, .4f, 0);

    public static Color Purple { get; } = new(.4f, 0, .6f);

    public static Color Orange { get; } = FromHex("#FF7800FF");

    /// <summary>Parses three, four, six or eight hex digits after the "#"; returns white for invalid input.</summary>
    public static Color FromHex(string hex)
    {
        if (!Str.StartsWith(hex, '#'))
            Log.Error("ColorConst.FromHex: Colour hex code doesnt start with a '#'.");
        string digits = (hex ?? "").TrimStart('#');
        if (digits.Length is 3 or 4)
            digits = string.Concat(digits.Select(static digit => new string(digit, 2)));
        return Color.TryParse(digits, out Color color) ? color : Color.White;
    }
}
