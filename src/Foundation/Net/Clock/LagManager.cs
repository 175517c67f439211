namespace Ironvale.Game;

/// <summary>Averages the most recent round-trip times for the developer overlay.</summary>
public static class LagManager
{
    private const int MAX_ELEMENTS = 2;

    private static readonly Queue<double> s_Times = [];

    static LagManager() => Host.OnReset(s_Times.Clear);

    /// <summary>In milliseconds.</summary>
    public static double AvgLag => s_Times.Count == 0 ? 0 : s_Times.Average();

    public static void AddTime(double milliseconds)
    {
        s_Times.Enqueue(milliseconds);
        if (s_Times.Count > MAX_ELEMENTS)
            s_Times.Dequeue();
    }
}
