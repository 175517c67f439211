namespace Ironvale.Game.Island;

/// <summary>How many processors may work on an island while the others keep the game going.</summary>
internal static class Workers
{
    public static ParallelOptions Half { get; } = new() { MaxDegreeOfParallelism = Math.Max(Environment.ProcessorCount / 2, 1) };
}
