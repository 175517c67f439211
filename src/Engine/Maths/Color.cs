/*
 * Holds a colour as four floats and converts it to and from vectors, packed bytes and hex text.
 * Multiplying and the vector casts don't clamp, so channels can leave 0 to 1; Packed and ToString
 * bring them back through Byte. Parse relies on TryParse and throws where that returns false.
 */
using System.Globalization;

namespace Ironvale.Engine;

/// <summary>Red, green, blue and alpha, each 0 to 1, without colour space conversion.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White { get; } = new(1, 1, 1);

    public static Color Black { get; } = new(0, 0, 0);

    public static Color Clear { get; } = new(0, 0, 0, 0);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float share) => (Color)Vector4.Lerp(a, b, Maths.Clamp01(share));

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    public static explicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    /// <summary>Four bytes in memory order: red first, alpha last.</summary>
    public uint Packed => Byte(R) | (uint)Byte(G) << 8 | (uint)Byte(B) << 16 | (uint)Byte(A) << 24;

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA"; the "#" is optional.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        // Set before the checks, so text that can't be parsed leaves white in the result.
        color = White;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        // Six digits get an opaque alpha, 336699 becoming 336699FF, which puts red in the top byte
        // for both lengths.
        if (text.Length == 6)
            value = value << 8 | 255;
        color = new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out Color color) ? color : throw new FormatException($"\"{text}\" is not a colour; write #RRGGBB or #RRGGBBAA");

    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>
    /// The cast truncates, so the added half makes it round: .5 gives 127.5 + .5 = 128, and 1 stays
    /// at 255.
    /// </summary>
    private static byte Byte(float channel) => (byte)(Maths.Clamp01(channel) * 255 + .5f);
}
