namespace Ironvale.Game.UI;

/// <summary>Which bars give way to others where many would be shown.</summary>
public enum BarRank
{
    /// <summary>Of a badge that tells of a status. It gives way to all bars.</summary>
    Status,

    /// <summary>Of a wall, which is only in the way.</summary>
    Wall,
    Usual,

    /// <summary>Of a defence that smokes, but still fights. Any number of them is shown.</summary>
    Damaged,

    /// <summary>Of who strikes weak squads, of what the army strikes, and of weak units without a card.</summary>
    Leading,

    /// <summary>Of squads near their end. They are always shown, as nothing else tells who is weak.</summary>
    Endangered,

    /// <summary>Of arrows to what is out of sight. They are always shown.</summary>
    Guiding,

    /// <summary>Of the squad that calls for help the loudest. Others keep well away from it, as it stays right above a head.</summary>
    Calling,
}
