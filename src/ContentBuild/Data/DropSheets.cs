/*
 * Turns the design tables for cards, pools, crates and crate contents into drop rows and crate
 * rows. Crates and their contents are joined only by the table name that TableOf derives from the
 * crate's name. Each drop row starts in MakeRow, which numbers rows per table through the shared
 * m_LastRow, so the order of the steps in Make and of the design rows decides the IDs. A second
 * Make on the same instance would carry on counting instead of starting again at 1.
 */
using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>Crates and their contents, with amounts that scale with the player's tier.</summary>
internal sealed class DropSheets(BaseEconomy economy) : ISheetMaker
{
    private const int TIERS = 10;
    private const string MASTER_TABLE = "DT_Master";

    /// <summary>
    /// The last number given out in each drop table. A table that is not yet listed counts as 0, so
    /// its first row ends in "_1".
    /// </summary>
    private readonly Dictionary<string, int> m_LastRow = [];

    public void Make(DesignFolder design, SheetSet sheets)
    {
        AddCards(design, sheets);
        foreach (DesignRow row in design["pools"])
            AddPoolRow(row, sheets);
        foreach (DesignRow row in design["crates"])
            sheets.Add(MakeCrate(row));
        foreach (DesignRow row in design["contents"])
            AddContents(row, sheets);
    }

    /// <summary>Every obtainable card is in the master table and in the table of its rarity.</summary>
    private void AddCards(DesignFolder design, SheetSet sheets)
    {
        // Cards without a Tier are left out of both tables, which is how a card is kept from
        // dropping.
        foreach (DesignRow card in design["soldiers"].Concat(design["spells"]).Where(row => row.Has("Tier")))
        {
            foreach (string table in new[] { MASTER_TABLE, "DT_" + card["Rarity"] })
            {
                DropData drop = MakeRow(table, DropItemType.Card, card["Name"], 1);
                drop.RollType = DropRollType.Random;
                drop.Faction = card.Choice<Faction>("Faction");
                drop.m_PVPTierMin = card.Whole("Tier");
                sheets.Add(drop);
            }
        }
    }

    private void AddPoolRow(DesignRow row, SheetSet sheets)
    {
        // Weight becomes that many rows, equal except for their IDs: Weight 3 adds three rows, a
        // weight of 0 adds none.
        for (int i = 0; i < row.Whole("Weight", 1); i++)
        {
            DropData drop = MakeRow(row["Table"], row.Choice<DropItemType>("Kind"), row["Item"], 1);
            drop.RollType = DropRollType.Random;
            drop.m_PVPTierMin = row.Whole("Tier from", 1);
            drop.m_PVPTierMax = row.Whole("Tier to", -1);
            sheets.Add(drop);
        }
    }

    private static CargoShipmentContents MakeCrate(DesignRow row)
    {
        string name = row["Name"];
        string text = row.Has("Title") ? row["Title"] : "Text_Crate_" + name;
        string model = row.Has("Model") ? row["Model"] : "Cargo_" + name;
        // A model name without "Cargo_" passes through unchanged, and the Skarn model is then the
        // same as the ordinary one.
        string skarnModel = model.Replace("Cargo_", "CargoSkarn_");
        // Only the crate named Victory gets a ready cooldown, as long as its unlock time. A
        // Picture replaces the derived image name and leaves the Skarn image override empty.
        return new CargoShipmentContents
        {
            m_CoreID = name,
            DropTableCoreID = TableOf(name),
            m_ReadyCooldownMins = name == nameof(CargoGrade.Victory) ? row.Whole("Minutes") : 0,
            m_UnlockTimeMins = row.Whole("Minutes"),
            m_UnlockCostGems = row.Whole("Diamonds"),
            ModelAssetName = model + "_Model01",
            ImageAssetName = row.Has("Picture") ? row["Picture"] : model + "_Image01",
            SkarnModelOverride = skarnModel + "_Model01",
            SkarnImageOverride = row.Has("Picture") ? "" : skarnModel + "_Image01",
            Title = text,
            Description = text + "_Desc",
        };
    }

    private void AddContents(DesignRow row, SheetSet sheets)
    {
        string measure = row["Measure"];
        // Without a measure the amounts are fixed, so one row without tier limits is enough.
        if (measure.Length == 0)
        {
            sheets.Add(MakeContent(row, row.Whole("Least"), row.Whole("Most", -1)));
            return;
        }

        // Neighbouring tiers with the same amount share one row, and the next row starts right
        // after the last tier covered, so the ranges have no gaps or overlaps. With the measure
        // "tier" and Least 10 the amounts are 10, 30 and 80, which gives rows for tiers 1 to 3, 4
        // to 6, and 7 upwards.
        for (int tier = 1, last; tier <= TIERS; tier = last + 1)
        {
            last = tier;
            int amount = Measure(row, tier);
            while (last < TIERS && Measure(row, last + 1) == amount)
                last++;
            DropData drop = MakeContent(row, amount, -1);
            drop.m_PVPTierMin = tier;
            // A run that reaches the last tier is left open with -1 instead of ending at 10.
            drop.m_PVPTierMax = last == TIERS ? -1 : last;
            sheets.Add(drop);
        }
    }

    private static int GetTierFactor(int tier) => tier switch
    {
        <= 3 => 1,
        <= 6 => 3,
        _ => 8,
    };

    /// <summary>
    /// Computes the amount for one tier. The hour and loot measures are rounded to two significant
    /// digits, which also lets more neighbouring tiers fall into one row. An unknown measure is
    /// reported and gives the same amount for each tier, so AddContents makes a single row of it.
    /// </summary>
    private int Measure(DesignRow row, int tier)
    {
        double amount = row.Number("Least");
        CurrencyType currency = CurrencyNames.Find(row["Item"]) ?? CurrencyType.None;
        int hq = TypicalPlayer.GetHQOfTier(tier);
        // Gold is valued at no less than the first headquarters level that has it, so low tiers
        // are measured by that level's income.
        if (currency == CurrencyType.Gold)
            hq = Math.Max(hq, ResourceRules.FIRST_LEVEL_WITH_GOLD);
        switch (row["Measure"])
        {
            case "tier":
                // The cast binds before the multiplication, so a fraction in Least is dropped
                // first.
                return (int)amount * GetTierFactor(tier);
            case "hours":
                return Growth.RoundPrice(amount * economy.GetHourly(currency, hq));
            case "loot":
                return Growth.RoundPrice(amount * economy.GetLoot(currency, hq));
            default:
                row.Report("Measure", $"\"{row["Measure"]}\" is neither tier, hours nor loot");
                return (int)amount;
        }
    }

    private DropData MakeContent(DesignRow row, int min, int max)
    {
        DropData drop = MakeRow(TableOf(row["Crate"]), row.Choice<DropItemType>("Kind"), row["Item"], min);
        drop.RollType = DropRollType.Guaranteed;
        drop.Faction = row.Choice<Faction>("Faction");
        drop.m_ItemQuantityMax = max;
        return drop;
    }

    private DropData MakeRow(string table, DropItemType kind, string item, int quantity)
    {
        // Must run before the ID is built below, which reads the new number back.
        m_LastRow[table] = m_LastRow.GetValueOrDefault(table) + 1;
        var drop = new DropData
        {
            ID = table + "_" + m_LastRow[table].ToString(CultureInfo.InvariantCulture),
            CoreID = table,
            Enabled = true,
            ItemType = kind,
            m_ItemQuantityMin = quantity,
        };
        drop.SetItemName(item);
        return drop;
    }

    private static string TableOf(string crate) => "DT_Crate_" + crate;
}
