namespace Ironvale.Game.Island;

/// <summary>Limits the threads that generate an island, so that the game keeps running smoothly.</summary>
internal static class Workers
{
    public static ParallelOptions Half { get; } = new() { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) };
}
