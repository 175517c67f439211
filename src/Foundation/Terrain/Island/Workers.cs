namespace Ironvale.Game.Island;

/// <summary>Limits the threads that generate an island, so that the game keeps running smoothly.</summary>
internal static class Workers
{
    private static readonly ParallelOptions s_Half = new() { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) };
    private static readonly ParallelOptions s_All = new() { MaxDegreeOfParallelism = Environment.ProcessorCount };

    /// <summary>Behind a loading screen there is nothing to keep smooth.</summary>
    public static ParallelOptions Options => Host.IsLoadingUrgent ? s_All : s_Half;
}
