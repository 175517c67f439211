namespace Ironvale.Server;

/// <summary>A line that a simulated member is going to write.</summary>
/// <param name="Speaker">Null lets any simulated member write it.</param>
internal sealed record Cue(long At, Topic Topic, string Argument = "", string? Speaker = null);
