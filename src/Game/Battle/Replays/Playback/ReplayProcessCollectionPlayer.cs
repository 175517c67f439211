namespace Ironvale.Game;

/// <summary>Plays recorded behaviour starts and ends, unit by unit.</summary>
public sealed class ReplayProcessCollectionPlayer(ReplayDataCollection<ReplayDataProcess> events)
    : ReplayCollectionPlayer<ReplayDataProcessPlayer, ReplayDataProcess>(events);
