using System.Globalization;

namespace Ironvale.Bench.Drawing;

/// <summary>What to draw and how often, then pairs of "--name value".</summary>
internal sealed class Options(string[] arguments)
{
    public string Scene { get; } = arguments.ElementAtOrDefault(0) ?? "Stage";

    public int Frames { get; } = int.Parse(arguments.ElementAtOrDefault(1) ?? "90", CultureInfo.InvariantCulture);

    public string? this[string name] => Array.IndexOf(arguments, "--" + name) is >= 0 and var place ? arguments.ElementAtOrDefault(place + 1) : null;
}
