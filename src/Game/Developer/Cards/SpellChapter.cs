/*
 * Lists spell cards and describes one at a level, compared with the next. The table has a row per
 * level, so Find takes the rows of level 1 and Read fetches the one for the step. A spell without
 * a faction is listed for both sides.
 */
namespace Ironvale.Game.Developer;

/// <summary>Spell cards, and the spells that heroes bring along.</summary>
internal sealed class SpellChapter : Chapter
{
    public override string Title => "Text_Squad_Spells";

    public override IEnumerable<Entry> Find(Faction side) =>
        from spell in Tables.Spells.GetValues()
        where spell.m_Level == 1 && (spell.m_Faction == side || spell.m_Faction == Faction.None)
        select new Entry(spell.m_Name, spell.GetTextName(), spell.m_Name + "_Image01", "Icon_Spell", spell.m_Rarity, WriteCharges(spell), "Charges");

    public override int CountSteps(Entry entry) => CountLevels(Tables.Spells, entry);

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        SpellData spell = Tables.Spells.Get(IdOf(entry, step))!;
        // Empty at the highest level, which leaves out the arrows below.
        List<StatLine> later = Tables.GetNextLevelData(spell)?.GetStats() ?? [];
        // Stats of the two levels are paired by position, so both must list them in the same
        // order. The gain column holds the next value itself, such as "→ 60", and not the
        // difference, because the values are texts.
        List<Figure> figures =
        [
            .. spell.GetStats().Select((line, i) =>
                new Figure("Icon_Spell", line.Name, line.Value, i < later.Count && later[i].Value != line.Value ? $"→ {later[i].Value}" : "")),
        ];
        figures.Add(new Figure("Icon_Recharge", LocUtil.Localize("Text_Cards_Charges"), WriteCharges(spell)));
        figures.Add(new Figure("Icon_Time", LocUtil.Localize("Text_Cards_Cooldown"), UI.Util.SecondsToString(spell.m_CostCooldown)));
        if (spell.m_RechargeCost > 0)
            figures.Add(new Figure("Icon_Metal", LocUtil.Localize("Text_BTN_Charge"), Write(spell.m_RechargeCost)));
        return new FactSheet(spell.GetTextRole(), spell.GetTextDescription(), [new FigureGroup("", figures), NextLevel(spell)]);
    }

    /// <summary>
    /// A negative number of charges stands for unlimited.
    /// </summary>
    private static string WriteCharges(SpellData spell) => spell.m_Charges < 0 ? "∞" : $"{spell.m_Charges}";
}
