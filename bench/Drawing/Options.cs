/*
 * Reads settings from the raw arguments on demand: scene and frame count by position, everything
 * else by name.
 */
using System.Globalization;

namespace Ironvale.Bench.Drawing;

/// <summary>The scene and the frame count, followed by "--name value" pairs.</summary>
internal sealed class Options(string[] arguments)
{
    public string Scene { get; } = arguments.ElementAtOrDefault(0) ?? "Stage";

    public int Frames => int.Parse(arguments.ElementAtOrDefault(1) ?? "90", CultureInfo.InvariantCulture);

    /// <summary>
    /// Null if the name is missing or comes last; the first occurrence wins.
    /// </summary>
    public string? this[string name] => Array.IndexOf(arguments, "--" + name) is >= 0 and var place ? arguments.ElementAtOrDefault(place + 1) : null;

    /// <summary>
    /// The fallback covers only a missing value; malformed text throws.
    /// </summary>
    public int GetNumber(string name, int otherwise) => this[name] is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : otherwise;

    public double GetDecimal(string name, double otherwise) => this[name] is { } text ? double.Parse(text, CultureInfo.InvariantCulture) : otherwise;
}
