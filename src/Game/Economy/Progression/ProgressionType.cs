namespace Ironvale.Game;

/// <summary>What there is to celebrate.</summary>
public enum ProgressionType
{
    LevelUp,
    TierUp,
}
