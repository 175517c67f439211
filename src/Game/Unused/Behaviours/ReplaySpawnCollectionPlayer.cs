namespace Ironvale.Game;

/// <summary>Plays recorded spawns, unit by unit.</summary>
/// <remarks>Unused: replays keep spawns as a plain list.</remarks>
public sealed class ReplaySpawnCollectionPlayer(ReplayDataCollection<ReplayDataSpawn> events)
    : ReplayCollectionPlayer<ReplayDataSpawnPlayer, ReplayDataSpawn>(events);
