/*
 * Sets the price computed by the client's code against the one booked by the server's construction
 * code, in a single process. For each visible building level of both factions and each way of
 * paying, MakePlayer builds a player, Ask forms the request and Show computes the client's price.
 * The player then owns exactly that price, and the server's action must use it up to the last
 * unit. Show changes the balances of the global CurrencyManager, so the cases have to run one
 * after another. A second test compares the storage capacity of both sides in the same manner.
 */
using Microsoft.Data.Sqlite;

namespace Ironvale.Tests;

/// <summary>The prices that the client shows and the server charges must match exactly.</summary>
public sealed class PriceTests : WholeGameTest
{
    private const long NOW = 1_800_000_000;

    /// <summary>
    /// The names lack the prefix of the faction, which MakePlayer puts in front. The numbers are
    /// the places where the buildings stand.
    /// </summary>
    private static readonly (string Name, float X, float Z)[] s_Base = [("HQ20", 3, -17), ("OilStor20", -6, -9), ("MetalStor20", 12, -9)];

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-prices-").FullName;

    private enum Way
    {
        InFull,
        HalfInDiamonds,
        AtOnce,
        FinishedEarly,
    }

    [Fact]
    public void Every_level_of_every_building_costs_what_the_game_shows_in_every_way_of_paying()
    {
        LogIn();
        // Anything the tables report while loading fails the test with that text.
        var tables = new DesignTables(Sheets, static text => Assert.Fail(text));
        var construction = new Construction(
            tables, new Territory(tables, ServerSettings.Load(null), matchmaker: null!), new TaskBook(tables), new EventScores(tables));
        using PreparedConnection connection = Database.Open(m_Folder);
        var data = new Transaction(connection);
        int cases = 0;
        foreach (Faction faction in new[] { Faction.Brask, Faction.Skarn })
        {
            PlayerWallet.Get()!.SetPlayerFaction(faction);
            foreach (BuildingData row in tables.Buildings.GetValues().Where(row => !row.m_Hidden && row.m_Faction == faction))
            {
                foreach (Way way in Enum.GetValues<Way>())
                    cases += Check(row, way) ? 1 : 0;
            }
        }

        // Guards against a run that passes only because Ask returned null or the prices were zero
        // nearly everywhere.
        Assert.True(cases > 1000, "Hardly anything was compared");
        // The connection is closed first because its database lies in the folder that is deleted
        // next.
        connection.Close();
        Directory.Delete(m_Folder, true);

        bool Check(BuildingData row, Way way)
        {
            Player player = MakePlayer(tables, row);
            // Runs before Show, because it also puts the building that the request refers to into
            // the player's base.
            if (Ask(tables, player, row, way) is not { } body)
                return false;
            long[] price = Show(row, way);
            // The balance equals the price, so a difference either way shows up. If the client
            // shows 500 and the server takes 480, 20 are left and the assertion fails; if the
            // server wants 520, the 500 can't cover it.
            price.CopyTo(player.Wallet.Amounts, 0);
            var request = new Request(data, player, body: default, NOW + 3);
            _ = body switch
            {
                VerifyCompletionRequest completion => construction.Complete(request, completion),
                StartConstructionRequest start => construction.Start(request, start),
                _ => (BaseServerResponse)construction.Upgrade(request, (StartUpgradeRequest)body),
            };
            Assert.True(player.Wallet.Amounts.All(static left => left == 0), $"{row.m_FullName} {way}: {string.Join(" ", player.Wallet.Journal)}");
            // Free actions are still checked, but they don't count as comparisons.
            return price.Sum() > 0;
        }
    }

    [Fact]
    public void Client_and_server_agree_on_storage_capacity_during_an_upgrade()
    {
        LogIn();
        PlayerBaseData bases = PlayerData.GetPlayerBaseData();
        // Only the one storage may stand in the base, as the server's side below holds nothing
        // else either.
        bases.ClearBuildings();
        var shown = new PlayerBuilding();
        shown.InitializeFromUpdate(1, new BuildingUpdate { buildingType = "BBuild_OilStor05", state = "1" });
        bases.AddBuilding(shown);
        var side = new Side();
        // A start of work marks the building as being upgraded here, as state "1" does for the
        // client above.
        side.Buildings[1] = new Building { Type = "BBuild_OilStor05", WorkStarted = NOW };

        long room = new Home(new DesignTables(Sheets, static text => Assert.Fail(text)), side).GetCapacity(CurrencyType.Oil);
        Assert.Equal(PlayerBase.GetStorageCapacityForType(CurrencyType.Oil), room);
    }

    /// <summary>The balances with which the client allows the action.</summary>
    private static long[] Show(BuildingData row, Way way)
    {
        var wallet = new long[(int)FactionCurrency.NumTypes];
        // Whole-number division rounds the half down: of a cost of 101 the player holds 50, and
        // the remaining 51 have to be covered with diamonds.
        if (way == Way.HalfInDiamonds)
            wallet = [.. PlayerBaseConstructionManager.GetConstructionCosts(row.m_ID, canSpendHardCurrency: false).Select(static cost => cost / 2)];
        // The balances must be set before any price is asked for, because the price of topping up
        // depends on what the client believes the player holds.
        CurrencyManager.Instance.SetCurrencies(wallet, CurrencySource.start_construction);
        var building = new PlayerBuilding();
        switch (way)
        {
            case Way.AtOnce:
                // Paying at once is priced from the completed level before, while finishing early
                // below is priced from the level itself with its timer running.
                building.InitializeWithType(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1), PlayerBuilding.ConstructionState.Completed);
                wallet[(int)FactionCurrency.HardCurrency] = building.GetTotalInstantUpgradeCost();
                return wallet;
            case Way.FinishedEarly:
                building.InitializeWithType(row.m_ID, PlayerBuilding.ConstructionState.UnderConstruction);
                building.StartConstructionTimer();
                wallet[(int)FactionCurrency.HardCurrency] = building.CalculateInstantCompleteCost();
                return wallet;
            default:
                return PlayerBaseConstructionManager.GetConstructionCosts(row.m_ID, canSpendHardCurrency: way == Way.HalfInDiamonds);
        }
    }

    /// <summary>A player who qualifies for the level and owns only the level before it.</summary>
    private static Player MakePlayer(DesignTables tables, BuildingData row)
    {
        var player = new Player { UserId = "someone", Name = "Someone", Level = 100, Faction = row.m_Faction, Belongings = new(), Sides = [new(), new()] };
        player.Played.BaseArea = BaseLand.MaxAreaLevel;
        // Takes the first letter of the name, so "BDef_MGTurret" gives "BBuild_" and the buildings
        // below belong to the same side.
        string side = row.m_Name[..row.m_Name.IndexOf('_')][..1] + "Build_";
        foreach ((string name, float x, float z) in s_Base)
        {
            BuildingData standing = tables.Buildings.Get(NameId.Of(side + name))!;
            // The building under test is left out here because Ask adds it at the level that the
            // request needs. Otherwise it would stand twice.
            if (standing.m_Name != row.m_Name)
                player.AddBuilding(standing, x, z, NOW);
        }

        return player;
    }

    /// <returns>The body of the request; null if no such request is possible.</returns>
    private static object? Ask(DesignTables tables, Player player, BuildingData row, Way way)
    {
        if (way == Way.FinishedEarly)
        {
            int id = player.AddBuilding(row, 0, 0, NOW);
            player.Played.Buildings[id].WorkStarted = NOW;
            CurrencyManager.Instance.SetCurrencies(new long[(int)FactionCurrency.NumTypes], CurrencySource.start_construction);
            // Show fills only the diamond entry for this way of paying, so the sum over all
            // currencies is the diamond price itself.
            return new VerifyCompletionRequest { id = id, instant_build = true, gemCost = (int)Show(row, way).Sum() };
        }

        if (row.m_Level > 1)
        {
            return new StartUpgradeRequest
            {
                id = player.AddBuilding(tables.Buildings.Get(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1))!, 0, 0, NOW),
                buildingType = row.m_FullName,
                instantBuild = way == Way.AtOnce,
                topUp = way == Way.HalfInDiamonds,
            };
        }

        // From here on the row is a first level. The request to start has no field for finishing
        // at once, a limit of 0 forbids the building, and headquarters and storages already stand
        // in the base.
        if (way == Way.AtOnce || tables.BuildingRestrictions.GetLimit(row.m_Name, 20) == 0 || row.IsStorage() || row.IsHQ())
            return null;
        (float x, float z) = FindPlace(new Home(tables, player.Played), row);
        return new StartConstructionRequest { buildingType = row.m_FullName, x = x, z = z, topUp = way == Way.HalfInDiamonds };
    }

    /// <summary>
    /// Tries the places in half steps and returns the first free one. Halves are exact in a float,
    /// so the steps don't drift.
    /// </summary>
    private static (float X, float Z) FindPlace(Home home, BuildingData row)
    {
        for (float x = -27; x <= 18; x += .5f)
        {
            for (float z = -29; z <= 27; z += .5f)
            {
                if (home.IsFree(row, x, z))
                    return (x, z);
            }
        }

        throw new InvalidOperationException($"No room for {row.m_FullName}");
    }
}
