namespace Ironvale.Bench.Play;

/// <summary>The outcome of one of the scripted player's attacks.</summary>
internal sealed record BattleRecord(string Opponent, int Level, int Stars, int Seconds);
