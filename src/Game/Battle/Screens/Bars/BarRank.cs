namespace Ironvale.Game.UI;

/// <summary>Which bars give way to others where many would be shown.</summary>
public enum BarRank
{
    /// <summary>Of a wall, which is only in the way.</summary>
    Wall,
    Usual,

    /// <summary>Of weak squads, of who strikes them, and of what the army strikes.</summary>
    Leading,

    /// <summary>Of the squad that calls for help. It is always shown.</summary>
    Calling,
}
