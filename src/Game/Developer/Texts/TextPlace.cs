namespace Ironvale.Game.Developer;

/// <summary>A text on the screen, the value it had, and where that may have come from.</summary>
internal sealed record TextPlace(Text Text, string Value, List<TextOrigin> Origins)
{
    private const float CUT = 100_000;

    /// <summary>Shows the longest text of the likeliest origin, which is the one that fits best.</summary>
    public void ShowLongest() => Text.Value = Origins.Select(origin => origin.Read().MaxBy(Measure)!).MinBy(Measure)!;

    private float Measure(string value)
    {
        Text.Value = value;
        return Text.PreferredWidth + (Text.IsClipped() ? CUT : 0);
    }
}
