namespace Ironvale.Game;

/// <summary>Plays recorded spawns, unit by unit.</summary>
public sealed class ReplaySpawnCollectionPlayer(ReplayDataCollection<ReplayDataSpawn> events)
    : ReplayCollectionPlayer<ReplayDataSpawnPlayer, ReplayDataSpawn>(events);
