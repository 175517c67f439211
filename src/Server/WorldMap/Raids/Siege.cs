namespace Ironvale.Server;

/// <summary>The raids of an absence that are not decided yet, and the base as its owner left it.</summary>
internal sealed class Siege
{
    /// <summary>Its loot shrinks with every lost defence.</summary>
    public required BaseSnapshot Site { get; set; }

    /// <summary>Oldest first. A shield from an earlier raid may still cancel a later one.</summary>
    public required List<long> Times { get; init; }
}
