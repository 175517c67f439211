namespace Ironvale.Server;

/// <summary>A raid that the game has played through, with its replay file.</summary>
internal sealed record FoughtRaid(RaidOutcome Outcome, byte[] Replay);
