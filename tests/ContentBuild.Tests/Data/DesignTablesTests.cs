/*
 * Exercises the finished tables through the calls that read them: lookups, crates, names, chat and
 * event offers. The real design is built once into s_Design and shared by the tests, which run one
 * after another within a class. Its calendar can be moved, so a test that depends on it sets it
 * first. Broken sheets are simulated by Spoilt, which stands between the real rows and a separate
 * DesignTables and leaves the shared one alone.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Rules;
using Xunit;

namespace Ironvale.ContentBuild.Tests;

/// <summary>Tests the tables as game and server use them, with valid and with broken sheets.</summary>
public class DesignTablesTests
{
    private static readonly DesignSheets s_Design = DesignSheets.Build(Path.Combine(DesignSheetsTests.FindContent(), "data"));

    [Fact]
    public void Lookups_allocate_nothing()
    {
        DesignTables tables = s_Design.Tables;
        // The IDs are worked out before measuring, so only the lookups themselves count.
        int card = NameId.Of("Troop_Bosun05"), spell = NameId.Of("Sp_B_AllHands05");
        // A first round lets one-time work, such as filling caches, happen before the measurement.
        LookUp();
        // The counter covers this thread alone, so tests running in parallel don't disturb it.
        long before = GC.GetAllocatedBytesForCurrentThread();
        LookUp();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void LookUp()
        {
            for (int i = 0; i < 100; i++)
            {
                // Throwing on null keeps a lookup that finds nothing from passing as a cheap one.
                _ = tables.GetCard(card) ?? throw new InvalidOperationException();
                _ = tables.GetCard(spell) ?? throw new InvalidOperationException();
                _ = tables.AbilityTunables.Get(card);
                _ = tables.Rankups.Get("Troop_Bosun", 2);
                _ = tables.Globals.GetFloat("KeepAlivePeriodSec");
                _ = tables.Cargo.Get("Gold");
            }
        }
    }

    [Theory]
    [InlineData(Faction.Brask, 1)]
    [InlineData(Faction.Skarn, 4)]
    [InlineData(Faction.Brask, 10)]
    public void A_thousand_crates_of_each_kind_lie_within_the_ranges_shown(Faction faction, int tier)
    {
        DesignTables tables = s_Design.Tables;
        // The fixed seed makes the draws repeatable. One roller serves all crates, so adding a
        // crate to the table shifts the draws of those after it.
        var roller = new DropRoller(tables, new Random(1), faction, tier);
        foreach (CargoShipmentContents cargo in tables.Cargo.GetValues())
        {
            DropTableData table = tables.DropTables.GetTable(cargo.DropTableCoreID)!;
            // A wrapper around other crates promises those crates, not their contents.
            if (DropRanges.Calculate(tables, table, row => row.ItemType == DropItemType.Cargo, faction, tier).Max > 0)
                continue;
            // The results are stored because the checks below go through them many times, and a
            // lazy query would open new crates each time.
            DropResult[] opened = [.. Enumerable.Range(0, 1000).Select(_ => roller.OpenCargo(cargo.m_CoreID))];

            Check(tables.CalculateCardMinMax(table, faction, tier), result => result.Cards.Values.Sum());
            Check(tables.CalculateItemMinMax(table, faction, tier), result => result.Items.Values.Sum());
            // A currency that a crate didn't contain counts as 0, so a range may only start above
            // 0 if the currency is guaranteed.
            foreach (CurrencyType type in (CurrencyType[])[CurrencyType.Unit, CurrencyType.HardCurrency, CurrencyType.Oil, CurrencyType.Metal])
                Check(tables.CalculateCurrencyMinMax(table, type, faction, tier), result => result.Currencies.GetValueOrDefault(type));
            foreach (Rarity rarity in (Rarity[])[Rarity.Common, Rarity.Rare, Rarity.Epic, Rarity.Legendary])
            {
                // Cards are sorted by the rarity in their own data, not by what the drop table
                // says, so this also catches tables that disagree with the cards.
                Check(
                    tables.CalculateCardRarityMinMax(table, rarity, faction, tier),
                    result => result.Cards.Where(card => tables.GetCardDataByName(card.Key)!.m_Rarity == rarity).Sum(card => card.Value));
            }

            // The draws must stay inside the range but needn't reach its ends: for 4 to 7, draws
            // from 5 to 7 pass, while a single 3 or 8 fails. A range that is too wide goes
            // unnoticed.
            void Check(MinMax shown, Func<DropResult, int> count) => Assert.True(
                opened.Min(count) >= shown.Min && opened.Max(count) <= shown.Max,
                $"{cargo.m_CoreID} shows {shown} but holds {opened.Min(count)} to {opened.Max(count)}");
        }
    }

    /// <summary>A broken sheet, a missing sheet and a duplicate row affect nothing else.</summary>
    [Fact]
    public void Wrong_data_is_reported_and_skipped()
    {
        SheetSet rows = s_Design.Rows;
        List<string> errors = [];
        // Three sheets are broken in different ways: SpellData can't be read, CostData is missing
        // and ItemData repeats its first row. The rest pass through unchanged.
        var tables = new DesignTables(new Spoilt(name => name switch
        {
            "SpellData" => [1, 2, 3],
            "CostData" => null,
            "ItemData" => Nrbf.Write(rows.Of<ItemData>().Concat(rows.Of<ItemData>().Take(1)).ToList()),
            _ => rows.Read(name),
        }), errors.Add);

        Assert.Equal(0, tables.Spells.Count);
        Assert.Null(tables.Costs.GetCollection("Rank"));
        // The count equals that of the sound rows, so the repeated row was dropped without taking
        // the first one with it.
        Assert.Equal(rows.Of<ItemData>().Count, tables.Items.Count);
        Assert.Equal(s_Design.Tables.Soldiers.Count, tables.Soldiers.Count);
        // Asking for a null key is reported rather than thrown. It adds the fourth error, so it
        // has to come before the list is checked.
        Assert.Null(tables.Items.Get(null));
        // Collection demands exactly these four errors in this order.
        Assert.Collection(errors,
            error => Assert.Contains("SpellDB.Deserialize() Exception", error, StringComparison.Ordinal),
            error => Assert.Contains("Trying to access CostData", error, StringComparison.Ordinal),
            error => Assert.Contains("duplicate key Item_Speed5", error, StringComparison.Ordinal),
            error => Assert.Contains("key is null", error, StringComparison.Ordinal));
    }

    /// <summary>Cards that are possible but not guaranteed are omitted.</summary>
    [Theory]
    [InlineData(Faction.Brask, "Troop_Deckhand")]
    [InlineData(Faction.Skarn, "Troop_SkarnTrooper")]
    public void A_crate_lists_its_guaranteed_cards(Faction faction, string card)
    {
        DesignTables tables = s_Design.Tables;
        (string name, MinMax range) = Assert.Single(tables.CalculateCardIDsMinMax(tables.DropTables.GetTable("DT_Crate_Tutorial")!, faction, 1));
        // The same table gives each faction a card of its own, in the same numbers.
        Assert.Equal((card, 4, 7), (name, range.Min, range.Max));
    }

    /// <summary>"Marmalade Drummond" is too long.</summary>
    [Fact]
    public void Random_names_are_accepted()
    {
        // The words are drawn as nickname, then surname. The first pair is refused, so a second
        // pair is drawn, which the two zeros point to the first word of each list.
        int[] words = [NameWords.HeroNicknames.ToList().IndexOf("Marmalade"), NameWords.HeroSurnames.ToList().IndexOf("Drummond"), 0, 0];
        int next = 0;
        // A fifth draw would run past the array and throw, so the second name must be accepted at
        // once.
        Assert.Equal($"{NameWords.HeroNicknames[0]} {NameWords.HeroSurnames[0]}", RandomNames.DrawPlayer(s_Design.Tables, Faction.Brask, _ => words[next++]));
    }

    /// <summary>
    /// The cases bound the filter on two sides. Banned words are still found in mixed case, with
    /// doubled letters or split by points or spaces. The same letters pass inside a harmless longer
    /// word or where two whole words meet.
    /// </summary>
    [Theory]
    [InlineData("Can you finish it?", false)]
    [InlineData("Nothing is open: the pen is mine", false)]
    [InlineData("Gracias por nada", false)]
    [InlineData("Je suis en retard", false)]
    [InlineData("Das Brett ist zu dick", false)]
    [InlineData("Saltwater Sam set a booby trap", false)]
    [InlineData("An der Zimmerdecke hängt eine Lampe", false)]
    [InlineData("Ils déguerpissent, je vais m'abonner", false)]
    [InlineData("Ein Ansporn in Salopette, Frau Yamashita", false)]
    [InlineData("Kike, who're they?", false)]
    [InlineData("Snazzier sniggers in Scunthorpe", false)]
    [InlineData("Ansporn, porno", true)]
    [InlineData("xShItx", true)]
    [InlineData("what a s.h-i.t", true)]
    [InlineData("sshhiitt happens", true)]
    [InlineData("oh s h it", true)]
    [InlineData("Bob has a ship-issue", false)]
    [InlineData("b.o.o.b.s", true)]
    [InlineData("oh p u s s y", true)]
    public void Chat_refuses_banned_words_and_nothing_else(string line, bool isRefused) =>
        Assert.Equal(isRefused, s_Design.Tables.BannedWords.ContainsBannedWord(line));

    /// <summary>An event's shop opens and closes with it, and its limit applies per run.</summary>
    [Theory]
    [InlineData("2026-01-04T20:00:00Z", 0, false)]
    [InlineData("2026-01-06T00:00:00Z", 0, true)]
    [InlineData("2026-01-06T00:00:00Z", 1000, false)]
    [InlineData("2026-01-11T00:00:00Z", 0, false)]
    public void Event_offers_follow_their_event(string now, int bought, bool isOpen)
    {
        DateTime time = Schedule.Parse(now);
        // The calendar is moved into the event's run, whatever time the case asks about, so that
        // the offer has a run to refer to.
        s_Design.Tables.Calendar.MoveOn(Schedule.Parse("2026-01-05T00:00:00Z"));
        // The offer needs a limit, or the case with 1000 purchases would have nothing to exceed.
        StoreData offer = s_Design.Tables.Store.GetValues().First(row => row.EventID == "Event_Regatta" && row.MaxBuy > 0);
        Assert.Equal(isOpen, StoreRules.IsValidForEvent(s_Design.Tables, offer, time, bought));
        // The remaining time counts to the end of the event even while the offer is closed. It is
        // 124 hours in the first case, before the opening, and minus 24 in the last.
        Assert.Equal(Schedule.Parse("2026-01-10T00:00:00Z") - time, TimeSpan.FromSeconds(StoreRules.GetTimeRemaining(s_Design.Tables, offer, time)!.Value));
    }

    /// <summary>
    /// Turns a function into a sheet source; null stands for a sheet that doesn't exist.
    /// </summary>
    private sealed class Spoilt(Func<string, byte[]?> read) : ISheetSource
    {
        public byte[]? Read(string sheetName) => read(sheetName);
    }
}
