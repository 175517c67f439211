namespace Ironvale.Bench.Play;

/// <summary>The outcome of one of the scripted player's attacks.</summary>
internal sealed record BattleRecord(string Opponent, int Level, int Stars, int Seconds)
{
    /// <summary>Stands for every player's base; other opponents go by their row.</summary>
    public const string PLAYER = "player";

    public bool IsWon => Stars > 0;

    public bool IsDuel => Opponent == PLAYER;
}
