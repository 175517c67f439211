namespace Ironvale.Server;

/// <summary>The raids of an absence that are not decided yet, and the base as its owner left it.</summary>
internal sealed class Siege
{
    /// <summary>As it was at the beginning of the absence. Its loot shrinks with every lost defence.</summary>
    public required BaseSnapshot Site { get; set; }

    /// <summary>Oldest first. A shield from an earlier raid may still cancel a later one.</summary>
    public required List<long> Times { get; init; }

    /// <summary>Defences whose construction ended during the absence.</summary>
    public FinishedDefence[] Finished { get; init; } = [];

    public BaseSnapshot GetSite(long at)
    {
        BaseSnapshot.Building[] finished = [.. Finished.Where(defence => defence.At <= at).Select(defence => defence.Building)];
        return Site with { Buildings = [.. Site.Buildings.ExceptBy(finished.Select(building => building.Id), building => building.Id), .. finished] };
    }

    public sealed record FinishedDefence(long At, BaseSnapshot.Building Building);
}
