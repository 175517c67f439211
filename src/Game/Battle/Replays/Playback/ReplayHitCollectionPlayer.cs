namespace Ironvale.Game;

/// <summary>Plays recorded hits, unit by unit.</summary>
public sealed class ReplayHitCollectionPlayer(ReplayDataCollection<ReplayDataHit> events)
    : ReplayCollectionPlayer<ReplayDataHitPlayer, ReplayDataHit>(events);
