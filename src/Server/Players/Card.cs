namespace Ironvale.Server;

/// <summary>A unit or spell card that a player owns.</summary>
internal sealed class Card
{
    public int Level { get; set; } = 1;
    public int Rank { get; set; }

    /// <summary>Spare copies beyond the card itself.</summary>
    public int Spare { get; set; }

    /// <summary>When it was injured; 0 while it is well.</summary>
    public long Injured { get; set; }

    /// <summary>Charges left of a spell; below 0 it never runs out. Stored states leave out a 0, so nothing else may stand for it.</summary>
    public int Charges { get; set; }

    /// <summary>A new card, its spell charges full.</summary>
    public static Card Make(DesignTables tables, string name) =>
        new() { Charges = tables.GetCardDataByName(name) is SpellData spell ? spell.m_Charges : -1 };
}
