/*
 * Turns card, unit, soldier, spell and ability rows into display text. Most methods pass a text
 * key or enum value from the row to LocUtil, while range and speed classes are first worked out by
 * the current design tables. GetStats collects up to four name, value and format triples into
 * StatLine entries. FormatStats parses the format name, lets Format convert the value, and sends
 * the result through LocUtil.LocalizeGeneric; with an unknown format name the value goes there
 * unconverted.
 */
namespace Ironvale.Game;

/// <summary>Localized texts of cards.</summary>
public static class CardTexts
{
    public static string GetTextName(this CardData card) => LocUtil.Localize(card.m_TextName);

    public static string GetTextDescription(this CardData card) => LocUtil.Localize(card.m_TextDescription);

    public static string GetTextRarity(this CardData card) => LocUtil.LocalizeEnum(card.m_Rarity);

    public static string GetTextRange(this UnitData unit) => LocUtil.LocalizeEnum(DBManager.Tables.GetRangeClass(unit));

    /// <summary>
    /// Unlike range and speed, the hit rate shown is a field of the row and is not computed from
    /// other stats.
    /// </summary>
    public static string GetTextHitRate(this UnitData unit) => LocUtil.LocalizeEnum(unit.m_DisplayHitRate);

    public static string GetTextSpeed(this SoldierData soldier) => LocUtil.LocalizeEnum(DBManager.Tables.GetSpeedClass(soldier));

    public static string GetTextClass(this SoldierData soldier) => LocUtil.LocalizeEnum(soldier.m_Class);

    public static string GetTextRole(this SoldierData soldier) => LocUtil.LocalizeEnum(soldier.m_Role);

    public static string GetTextBirthName(this SoldierData soldier) => LocUtil.Localize(soldier.m_TextBirthName);

    public static string GetTextRank(this SoldierData soldier) => LocUtil.Localize(soldier.m_TextRank);

    public static string GetTextSerial(this SoldierData soldier) => LocUtil.Localize(soldier.m_TextSerial);

    public static string GetTextWeapon(this SoldierData soldier) => LocUtil.Localize(soldier.m_TextWeapon);

    public static string GetTextStory(this SoldierData soldier) => LocUtil.Localize(soldier.m_TextStory);

    /// <summary>A negative maximum means that the spell never runs out.</summary>
    public static string GetTextCharges(this SpellData spell, int charges) =>
        spell.m_Charges < 0 ? "∞" : LocUtil.Localize("text_PROGRESS_Readout", charges, spell.m_Charges);

    public static string GetTextRole(this SpellData spell) => LocUtil.LocalizeEnum(spell.m_Role);

    /// <summary>A spell's stats in display order.</summary>
    public static List<StatLine> GetStats(this SpellData spell)
    {
        var lines = new List<StatLine>(4);
        Add(spell.m_TextInfoName1, spell.m_TextInfoValue1, spell.m_StatFormat1);
        Add(spell.m_TextInfoName2, spell.m_TextInfoValue2, spell.m_StatFormat2);
        Add(spell.m_TextInfoName3, spell.m_TextInfoValue3, spell.m_StatFormat3);
        Add(spell.m_TextInfoName4, spell.m_TextInfoValue4, spell.m_StatFormat4);
        return lines;

        void Add(SpellStat stat, string value, string format)
        {
            // Unused slots are skipped, so the list may hold fewer than four lines and an index in
            // it need not match the slot number.
            if (stat != SpellStat.None)
                lines.Add(new StatLine(stat, LocUtil.LocalizeEnum(stat), FormatStats(value, format)));
        }
    }

    /// <summary>An ability's stats in display order.</summary>
    public static List<StatLine> GetStats(this AbilityData ability)
    {
        var lines = new List<StatLine>(4);
        Add(ability.m_TextInfoName1, ability.m_TextInfoValue1, ability.m_StatFormat1);
        Add(ability.m_TextInfoName2, ability.m_TextInfoValue2, ability.m_StatFormat2);
        Add(ability.m_TextInfoName3, ability.m_TextInfoValue3, ability.m_StatFormat3);
        Add(ability.m_TextInfoName4, ability.m_TextInfoValue4, ability.m_StatFormat4);
        return lines;

        void Add(string name, string value, string format)
        {
            // An ability's stat name is free text, so an empty name marks an unused slot. The name
            // is localized as a key unless it parses as a number.
            if (name.Length > 0)
                lines.Add(new StatLine(SpellStat.None, LocUtil.LocalizeGeneric(name), FormatStats(value, format)));
        }
    }

    /// <summary>Formats a stat. A value that is not a number is treated as a text key.</summary>
    public static string FormatStats(string value, string format) =>
        LocUtil.LocalizeGeneric(Enum.TryParse(format, out StatFormat kind) ? Format(value, kind) : value);

    private static string Format(string value, StatFormat format)
    {
        // The value stays as written; FormatStats then formats it as a number or looks it up as a
        // key.
        if (format is StatFormat.None or StatFormat.AsNumber)
            return value;
        // Only the sign is added, without scaling: "25" becomes "25 %". The value may also be a
        // text key, which is why this case comes before number parsing.
        if (format == StatFormat.AsPercentage)
            return LocUtil.LocalizeGeneric(value) + " %";
        if (!TunableValue.TryParseNumber(value, out float number))
        {
            // The unconverted value is returned, so FormatStats can still treat it as a text key.
            Log.Warning($"Could not properly format stat value: {value}");
            return value;
        }

        // Fractions and percentages differ by a factor of 100: "0.25" gives "25 %" with
        // NumberToPercentage, and "25" gives 0.25 with PercentageToNumber. The inverted forms show
        // the remainder, so "0.8" as NumberToInvertedPercentage and "80" as InvertedPercentage
        // both give "20 %".
        return format switch
        {
            StatFormat.NumberToPercentage => Write(number * 100) + " %",
            StatFormat.PercentageToNumber => Write(number / 100),
            StatFormat.NumberToInvertedPercentage => Write((1 - number) * 100) + " %",
            StatFormat.InvertedPercentage => Write(100 - number) + " %",
            _ => value,
        };
    }

    /// <summary>Six significant digits hide float rounding noise.</summary>
    private static string Write(float number) => number.ToString("G6", NumberFormat.Spaced);
}
