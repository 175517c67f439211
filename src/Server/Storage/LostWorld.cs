namespace Ironvale.Server;

/// <summary>Tells the player that their damaged database had to be replaced.</summary>
/// <param name="DamagedFile">The path where the damaged database is kept.</param>
/// <param name="CopyTime">The time of the copy that is used instead; null if there was none, so that the game starts over.</param>
public sealed record LostWorld(string DamagedFile, DateTime? CopyTime);
