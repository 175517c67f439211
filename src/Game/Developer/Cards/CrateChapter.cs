/*
 * Lists the crates and works out what one can contain in a given tier. Find stores the side, and
 * Read passes it with the step to the drop table calculations for currencies, card rarities and
 * items. Possible turns the resulting ranges into figures and drops what can't occur.
 */
namespace Ironvale.Game.Developer;

/// <summary>Crates and their possible contents in each tier.</summary>
internal sealed class CrateChapter : Chapter
{
    private static readonly Rarity[] s_Rarities = [Rarity.Common, Rarity.Rare, Rarity.Epic, Rarity.Legendary];

    private Faction m_Side;

    public override string Title => "Text_Menu_Crates";

    public override string StepName => "Text_ENUM_Tier";

    public override IEnumerable<Entry> Find(Faction side)
    {
        // Set as soon as Find is called, though the entries themselves are made lazily; Read needs
        // it for the drop ranges.
        m_Side = side;
        return Tables.Cargo.GetValues().Select(static crate => new Entry(
            crate.m_CoreID, LocUtil.Localize(crate.Title), crate.ImageAssetName, IconOf(LootCargo.GetCargoGradeForName(crate.m_CoreID))));
    }

    /// <summary>
    /// Steps are the PvP ranks, counted from 1, and are passed on as the tier.
    /// </summary>
    public override int CountSteps(Entry entry) => Tables.PvpRanks.Count;

    public override FactSheet Read(Entry entry, int step, int rank)
    {
        CargoShipmentContents crate = Tables.Cargo.Get(entry.ID)!;
        var contents = new List<Figure>();
        // Without a drop table the contents stay empty and the sheet leaves the group out.
        if (Tables.DropTables.TryGet(crate.DropTableCoreID, out DropTableData? table))
        {
            // The range ends before CurrencyType.Last, which is a bound and not a currency here.
            contents.AddRange(Possible(Enumerable.Range(0, (int)CurrencyType.Last).Select(static i => (CurrencyType)i),
                currency => Tables.CalculateCurrencyMinMax(table, currency, m_Side, step), static currency => (IconOf(currency), NameOf(currency))));
            contents.AddRange(Possible(s_Rarities,
                rarity => Tables.CalculateCardRarityMinMax(table, rarity, m_Side, step),
                static rarity => ("Mark_" + rarity, $"{LocUtil.Localize("Text_ENUM_Cards")} · {LocUtil.LocalizeEnum(rarity)}")));
            // Items have no range method of their own here, so the rows are matched by type and
            // name.
            contents.AddRange(Possible(Tables.Items.GetValues(),
                item => DropRanges.Calculate(Tables, table, row => row.ItemType == DropItemType.Item && row.ItemName == item.ID, m_Side, step),
                static item => ("Icon_Add", item.GetLocalTextName())));
        }

        return new FactSheet("", LocUtil.Localize(crate.Description),
            [new FigureGroup("", ReadOpening(crate)), new FigureGroup(LocUtil.Localize("Text_Crates_Inside"), contents)]);
    }

    private static string IconOf(CargoGrade grade) =>
        grade is CargoGrade.None or CargoGrade.Tutorial ? "Icon_Crates" : "Icon_Crate" + grade;

    /// <summary>
    /// A crate without an unlock time gets neither line, since there is no waiting to pay for.
    /// </summary>
    private static List<Figure> ReadOpening(CargoShipmentContents crate) => crate.m_UnlockTimeMins <= 0
        ? []
        :
        [
            new Figure("Icon_Time", LocUtil.Localize("Text_Crates_OpensIn"), UI.Util.MinutesToString(crate.m_UnlockTimeMins)),
            new Figure("Icon_Diamonds", LocUtil.Localize("Text_BTN_UnlockNow"), Write(crate.m_UnlockCostGems)),
        ];

    /// <summary>
    /// A thing is kept if its maximum is above 0: a range of 0 to 3 is shown, 0 to 0 is not. The
    /// look is fetched after that test, so names and icons are not built for dropped things.
    /// </summary>
    private static IEnumerable<Figure> Possible<T>(IEnumerable<T> things, Func<T, MinMax> range, Func<T, (string Icon, string Name)> look) =>
        from thing in things
        let found = range(thing)
        where found.Max > 0
        let seen = look(thing)
        select new Figure(seen.Icon, seen.Name, Write(found));
}
