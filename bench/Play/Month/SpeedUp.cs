namespace Ironvale.Bench.Play;

/// <summary>An item that shortens the builder's work.</summary>
/// <param name="Button">Its button on the screen for that.</param>
internal sealed record SpeedUp(string Button, string Item, int Minutes)
{
    private static readonly SpeedUp[] s_All =
        [new("Four", "Item_Speed480", 480), new("Three", "Item_Speed120", 120), new("Two", "Item_Speed30", 30), new("One", "Item_Speed5", 5)];

    /// <summary>An item is used if what the player owns ends the job within the visit, and not more than half of it is wasted.</summary>
    public static SpeedUp? Find(double minutes, Func<string, int> count)
    {
        SpeedUp[] fitting = [.. s_All.Where(size => count(size.Item) > 0 && size.Minutes <= (2 * minutes) + 5)];
        return fitting.Sum(size => count(size.Item) * size.Minutes) >= minutes ? fitting[0] : null;
    }
}
