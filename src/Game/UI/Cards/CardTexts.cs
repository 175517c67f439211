/*
 * Turns the text keys and figures of card data into strings for display, with LocUtil for the
 * words and BraskUtil.FormatStats for the numbers. For the info lines, Lines picks the name and
 * value pairs by the card's type, and GetInfoLines then drops a pair if either half is empty.
 * Spells name their figures with a SpellStat, abilities with a text key, and other cards have no
 * lines.
 */
namespace Ironvale.Game;

/// <summary>What cards say about themselves, in the player's language.</summary>
public static class CardTexts
{
    public static string GetTextName(this CardData card) => LocUtil.Localize(card.m_TextName);

    public static string GetTextDescription(this CardData card) => LocUtil.Localize(card.m_TextDescription);

    /// <summary>
    /// The tables sort the soldier into a speed class, and the name of that class is shown instead
    /// of a figure.
    /// </summary>
    public static string GetTextSpeed(this SoldierData soldier) => LocUtil.LocalizeEnum(DBManager.Tables.GetSpeedClass(soldier));

    public static string GetTextRange(this UnitData unit) => LocUtil.LocalizeEnum(DBManager.Tables.GetRangeClass(unit));

    /// <summary>The four lines of figures; empty ones are left out.</summary>
    public static IEnumerable<(string Name, string Value)> GetInfoLines(this CardData card) => Lines(card).Where(static line => line.Name.Length > 0 && line.Value.Length > 0);

    /// <summary>The four figures of a spell, with their names as stats.</summary>
    public static (SpellStat Stat, string Value)[] GetStats(this SpellData spell) =>
    [
        (spell.m_TextInfoName1, BraskUtil.FormatStats(spell.m_TextInfoValue1, spell.m_StatFormat1)),
        (spell.m_TextInfoName2, BraskUtil.FormatStats(spell.m_TextInfoValue2, spell.m_StatFormat2)),
        (spell.m_TextInfoName3, BraskUtil.FormatStats(spell.m_TextInfoValue3, spell.m_StatFormat3)),
        (spell.m_TextInfoName4, BraskUtil.FormatStats(spell.m_TextInfoValue4, spell.m_StatFormat4)),
    ];

    /// <summary>
    /// A stat of None gets an empty name here, so GetInfoLines drops it whatever its value.
    /// GetStats itself keeps such entries, and its callers see all four in their order.
    /// </summary>
    private static IEnumerable<(string Name, string Value)> Lines(CardData card) => card switch
    {
        SpellData spell => spell.GetStats().Select(static line => (line.Stat == SpellStat.None ? "" : LocUtil.LocalizeEnum(line.Stat), line.Value)),
        AbilityData ability =>
        [
            Line(ability.m_TextInfoName1, ability.m_TextInfoValue1, ability.m_StatFormat1),
            Line(ability.m_TextInfoName2, ability.m_TextInfoValue2, ability.m_StatFormat2),
            Line(ability.m_TextInfoName3, ability.m_TextInfoValue3, ability.m_StatFormat3),
            Line(ability.m_TextInfoName4, ability.m_TextInfoValue4, ability.m_StatFormat4),
        ],
        _ => [],
    };

    /// <summary>
    /// Tests the raw strings before anything is localized or formatted, so a half-filled slot
    /// becomes a wholly empty pair, which GetInfoLines leaves out.
    /// </summary>
    private static (string Name, string Value) Line(string name, string value, string format) =>
        name.Length == 0 || value.Length == 0 ? ("", "") : (LocUtil.LocalizeGeneric(name), BraskUtil.FormatStats(value, format));
}
