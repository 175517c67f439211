namespace Ironvale.Server;

/// <summary>A unit or spell card that a player owns.</summary>
internal sealed class Card
{
    public int Level { get; set; } = 1;
    public int Rank { get; set; }

    /// <summary>Spare copies beyond the card itself.</summary>
    public int Spare { get; set; }

    /// <summary>When it was injured; 0 if it is healthy.</summary>
    public long Injured { get; set; }

    /// <summary>A spell's remaining charges; negative means unlimited. Stored states omit a 0, so the default must stay 0.</summary>
    public int Charges { get; set; }

    /// <summary>An injury heals by itself in time.</summary>
    public bool IsInjured(DesignTables tables, string name, long now) =>
        Injured > 0 && !(Injured + tables.Soldiers.Get(CardNames.NameLevelToID(name, Level))?.m_HealTimeMin * Durations.MINUTE <= now);

    /// <summary>Creates a card with full spell charges.</summary>
    public static Card Make(DesignTables tables, string name) =>
        new() { Charges = tables.GetCardDataByName(name) is SpellData spell ? spell.m_Charges : -1 };
}
