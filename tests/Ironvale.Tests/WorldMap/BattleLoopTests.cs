/*
 * Plays whole raids through the real screens and compares the loot that the map offers, the HUD
 * counts and the wallet receives. A test prepares its player with OpenMapOfGrownPlayer, then runs
 * Select, Attack, StartBattle, Damage and AwaitResult in this order, because each waits for the
 * screen in which the next one clicks. LeaveForMap closes the round and makes another one
 * possible. Loot travels in arrays ordered like s_Loot, so amounts from different sources can be
 * compared position by position. The disturbances are put between these steps: lost responses,
 * restarts, a stopped server, a sleeping computer and an event that ends.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>From the map through a battle and back: what is offered is what is paid, once, whatever goes wrong on the way.</summary>
public sealed class BattleLoopTests : WholeGameTest
{
    private const string CAMP = WorldMapMarker.FIRST_CAM_BRASK;

    /// <summary>The pause within a slow double click.</summary>
    private const double DOUBLE_CLICK = .25;

    /// <summary>
    /// Name fills the {0} in the paths given to ReadLoot, and Type names the currency; Intel is
    /// booked as Gold. Metal must stay first, because the heal cost is taken off index 0.
    /// </summary>
    private static readonly (string Name, CurrencyType Type)[] s_Loot =
        [("Metal", CurrencyType.Metal), ("Oil", CurrencyType.Oil), ("Intel", CurrencyType.Gold)];

    private static WorldMapManager Map => WorldMapManager.Get()!;

    private static long[] Stores => Array.ConvertAll(s_Loot, static loot => Amount(loot.Type));

    private static int Charges => BattleCargoManager.Instance!.GetRemainingCharges();

    /// <summary>
    /// Joins what a battle can change into one string, so that a single comparison covers it and a
    /// failure shows which part differs. Crate slots may be null, so only filled ones count.
    /// </summary>
    private static string Progress => string.Join(' ',
        string.Join('/', CurrencyManager.Instance.GetCurrencies()), PlayerWallet.Get()!.GetTrophies(), Charges,
        PlayerWallet.Get()!.GetCrates().Count(static crate => crate != null), PlayerWallet.Get()!.KeyCount(PveMapDB.Get("Camp_B01")!.m_CompleteID));

    [Fact]
    public void The_map_offers_what_the_battle_offers_and_the_server_pays_what_the_HUD_counted()
    {
        OpenMapOfGrownPlayer();
        foreach (string node in (string[])[NodeOf<WorldMapPVPNode>(), NodeOf<WorldMapPVENode>(), CAMP])
        {
            Select(node);
            // The stores are read before the attack, so that the difference after the result is
            // the loot of this battle alone.
            long[] offered = ReadLoot("Area/Battle/Loot/{0}/Number"), before = Stores;
            Attack();
            Assert.Equal(offered, ReadLoot("Scout/Stakes/{0}/Value"));
            Assert.Equal(offered, s_Loot.Select(static loot => BattleInitData.Get().GetCurrency(loot.Type)));
            StartBattle();

            // The last hit falls into the frame in which the battle ends.
            Damage(static _ => .43f);
            // Shares of 0 are filtered out by Damage, so this destroys the turrets and leaves the
            // others at 57% of their health.
            Damage(static building => building.GetBuildingData()!.m_Role == BuildingRole.Turret ? 1 : 0);
            Idle();
            // A building of 1000 health has gone to 570 and now loses 78.09 more, which leaves
            // about 492: damaged, but standing.
            Damage(static _ => .137f);
            VictoryConditions.Get()!.Retreat();
            // Read straight after the retreat, with no frames run in between, so it is the HUD's
            // final count that the stores must match.
            long[] counted = ReadLoot("Objectives/Loot/{0}/Number");
            AwaitResult();

            Assert.Equal(counted, Stores.Zip(before, static (now, then) => now - then));
            // A raid broken off halfway must pay something but not everything: of 500 offered, 1
            // to 499 is accepted. Kinds that were not offered are left out.
            Assert.All(counted.Zip(offered).Where(static loot => loot.Second > 0), static loot => Assert.InRange(loot.First, 1, loot.Second - 1));
            // Without this, a battle that offered nothing would pass the check above with an empty
            // list.
            Assert.Contains(counted, static amount => amount > 0);
            LeaveForMap();
        }

        Assert.Equal(0, Map.GetSpawnedBattleCount());
        // The same camp is won twice. The first win pays the diamonds and announces them on the
        // map; the second must do neither. The retreat from this camp in the loop above must not
        // have used up the bonus.
        foreach (int diamonds in (int[])[PveMapDB.Get("Camp_B01")!.m_GemContentValue, 0])
        {
            long before = Amount(CurrencyType.HardCurrency);
            Select(CAMP);
            Assert.Equal(diamonds > 0, World.Find("Battle/Bonus")?.ActiveInTree == true);
            Attack();
            StartBattle();
            Damage(static _ => 1);
            AwaitResult();
            Assert.Equal(before + diamonds, Amount(CurrencyType.HardCurrency));
            LeaveForMap();
        }

        // The log doesn't call for a look at what the player has just done.
        Assert.Equal("", NonCombatHud.Get()!.LeftBadge!.Counter!.Value);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    [Fact]
    public void Double_clicks_and_lost_responses_pay_once_and_an_answered_win_survives_a_crash()
    {
        // The game talks to the server through this line, which can drop responses.
        // OpenMapOfGrownPlayer restarts the game once more, so it needs the address too.
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        OpenMapOfGrownPlayer(line.Address);
        WorldArea forSale = Map.GetAreas().First(static area => area.GetState() == WorldArea.State.Unlockable && area.IsPvpRegion);
        // Both expected amounts contain the price once. With 9000 Metal and a price of 500, 8500
        // is right, and 8000 would mean that the second click had paid again.
        long metal = Amount(CurrencyType.Metal) - forSale.Data.m_AreaUnlockCost;
        long credits = Amount(CurrencyType.Unit) - Map.GetNewOpponentCost();
        Select(forSale.Node.Data.m_ID);
        DoubleClick("ForSale/Unlock");
        Select(NodeOf<WorldMapPVENode>());
        DoubleClick("Battle/Skip");
        Assert.Equal((metal, credits), (Amount(CurrencyType.Metal), Amount(CurrencyType.Unit)));

        // ToArray fixes the node IDs while this map is still loaded, since the battles replace it.
        // The camp comes last because the loop stays on its result screen, from where the game is
        // restarted.
        foreach (string node in Map.GetAreas().Where(static area => area.Node.Item is WorldMapPVPNode or WorldMapPVENode)
                     .Select(static area => area.Node.Data.m_ID).Append(CAMP).ToArray())
        {
            Select(node);
            long[] before = Stores;
            int charges = Charges;
            Attack();
            StartBattle();
            BattleInitData battle = BattleInitData.Get();
            // The route depends on the kind of battle, which is known only now that it has
            // started. The count of 2 must have come down to 0 by the time the result is checked.
            line.Losing = (node == CAMP ? Routes.INVASION_CAMPAIGN_BATTLE_DONE : battle.IsPvp() ? Routes.PVP_FINISH_PVP : Routes.INVASION_PVE_DONE, 2);
            // The hero is reported as used and killed, so that the result has somebody to heal.
            BattleStats.CardUsed(PreBattleManager.GetEquippedHero()!.GetID());
            BattleStats.UnitKilled(PreBattleManager.GetEquippedHero()!.GetID());
            Damage(static _ => 1);
            AwaitResult();
            DoubleClick("BattleRewards/Panels/Squad/Body/DryOut");
            // The heal is paid in Metal, so the baseline drops with it. From 1000 Metal, a heal
            // for 50 and loot of 200 give 1150, and 1150 - 950 is 200 again; a heal paid twice
            // would give 150.
            before[0] -= PreBattleManager.GetEquippedHero()!.GetHealCost();

            Assert.Equal((0, charges - 1), (line.Losing.Count, Charges));
            Assert.Equal(s_Loot.Select(loot => battle.GetCurrency(loot.Type)), Stores.Zip(before, static (now, then) => now - then));
            if (node != CAMP)
                LeaveForMap();
        }

        // Taken from the running game; after the restart the same string has to come out of what
        // the server kept.
        string shown = Progress;
        RestartGame(line.Address);
        EnterBase();
        Assert.Equal(shown, Progress);
    }

    [Fact]
    public void A_battle_changes_nothing_until_the_server_has_heard_of_it()
    {
        OpenMapOfGrownPlayer();
        string before = Progress;
        string node = NodeOf<WorldMapPVPNode>();
        Select(node);
        Attack();
        StartBattle();
        // The game is restarted in the middle of the battle, with buildings at half health and no
        // result reported.
        Damage(static _ => .5f);
        RestartGame();
        EnterBase();
        OpenMap();
        Assert.Equal((before, node), (Progress, NodeOf<WorldMapPVPNode>()));

        Select(node);
        Attack();
        StartBattle();
        // The port is kept because the running game goes on using the old address, so the new
        // server has to listen there. The old one stops before the last hit, so the result finds
        // nobody to receive it.
        int port = Server.Address.Port;
        Server.Dispose();
        Damage(static _ => 1);
        RunUntil(ServerScreen.IsOpen);
        StartServer(port);
        // Drops the errors logged while no server was there; the check at the end covers only the
        // time after the reconnection.
        Lines.Clear();
        ServerScreen.Get()!.ButtonAccept();
        AwaitResult();
        Assert.True(PlayerWallet.Get()!.GetTrophies() > 0);
        DoubleClick("BattleRewards/Buttons/Base");
        AwaitMode(GameMode.Base);

        // The upload of the log may only now notice that the first server has gone.
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error && !line.Text.StartsWith("[Elogs]", StringComparison.Ordinal));
    }

    /// <summary>
    /// The cases are given in minutes: 25, and 6 * 24 * 60 = 8640, which is six days.
    /// </summary>
    [Theory]
    [InlineData(25)]
    [InlineData(6 * 24 * 60)]
    public void A_battle_in_which_the_computer_slept_is_settled_before_the_new_login(int minutes)
    {
        OpenMapOfGrownPlayer();
        Select(NodeOf<WorldMapPVPNode>());
        Attack();
        StartBattle();
        string session = GameClientRPC.Instance!.SessionID;
        int charges = Charges;
        ComeBackAfter(TimeSpan.FromMinutes(minutes));
        Idle();
        Damage(static _ => 1);
        AwaitResult();
        // The unchanged session shows that the result was settled under the old login; only the
        // way back to the base may bring a new one.
        Assert.Equal((session, charges - 1), (GameClientRPC.Instance.SessionID, Charges));
        Assert.True(PlayerWallet.Get()!.GetTrophies() > 0);

        DoubleClick("BattleRewards/Buttons/Base");
        AwaitMode(GameMode.Base);
        Assert.NotEqual(session, GameClientRPC.Instance.SessionID);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    [Fact]
    public void Event_points_for_damage_to_a_player_equal_those_of_the_server()
    {
        const string TRACK = "Track_Derby_Demolition";
        // The clock moves before the login, so the player already finds the event running.
        PassToEvent("Event_Derby");
        OpenMapOfGrownPlayer();
        Select(NodeOf<WorldMapPVPNode>());
        Attack();
        StartBattle();
        VictoryConditions.Get()!.Object.Add<Game.Developer.ScriptedAttacker>();
        RunUntil(static () => World.All<SoldierUnit>().Exists(static unit => unit.GetTeam() == Team.Attacker));
        // The hit needs one of the attacker's soldiers as its giver; elsewhere Damage leaves the
        // giver null.
        Damage(static _ => .3f, World.All<SoldierUnit>().Find(static unit => unit.GetTeam() == Team.Attacker));
        EventProgress progress = EventProgressionManager.Instance!.GetCachedProgressForActiveEvent()!;

        // The server doesn't believe in so much damage at once.
        Pass(TimeSpan.FromSeconds(30));
        VictoryConditions.Get()!.Retreat();
        AwaitResult();
        // The game's own count, read before the request below brings the server's.
        long shown = progress.GetProgress(TRACK);

        EventProgressionManager.Instance.GetEventProgress(null);
        WaitForServer();

        Assert.True(shown > 0);
        Assert.Equal(progress.GetProgress(TRACK), shown);
    }

    [Fact]
    public void Event_points_for_wins_follow_the_server_and_an_event_may_end_during_a_battle()
    {
        PassToEvent("Event_Regatta");
        OpenMapOfGrownPlayer();
        EventProgress progress = EventProgressionManager.Instance!.GetCachedProgressForActiveEvent()!;

        // Fight returns the game's count and then the server's. A win over a challenge counts 1
        // for both, and the camp after it adds nothing.
        Assert.Equal((1, 1), Fight(NodeOf<WorldMapPVENode>(), static () => Damage(static _ => 1)));
        Assert.Equal((1, 1), Fight(CAMP, static () => Damage(static _ => 1)));

        // The result doesn't say that the player retreated, so the server counts its stars as a win.
        Assert.Equal((1, 2), Fight(NodeOf<WorldMapPVPNode>(), () =>
        {
            Damage(static building => building.GetBuildingData()!.m_Name.EndsWith("_HQ", StringComparison.Ordinal) ? 0 : 1);
            Idle();
            VictoryConditions.Get()!.Retreat();
        }));
        // The camp again adds nothing, but the game has meanwhile taken over the server's 2.
        Assert.Equal((2, 2), Fight(CAMP, () =>
        {
            // Steps of 20 hours, each with a request, carry the battle past the end of one event
            // and into the next.
            while (EventManager.GetActiveEvent()?.ID != "Event_Derby")
                PassOnline(TimeSpan.FromHours(20));
            Damage(static _ => 1);
        }));
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);

        (long Client, long Server) Fight(string node, Action end)
        {
            Select(node);
            Attack();
            StartBattle();
            end();
            AwaitResult();
            long shown = progress.GetProgress("Track_Regatta_Wins");
            LeaveForMap();
            EventProgressionManager.Instance!.GetEventProgress(null);
            WaitForServer();
            return (shown, progress.GetProgress("Track_Regatta_Wins"));
        }
    }

    private static long Amount(CurrencyType type) => CurrencyManager.Instance.GetAmountOf(type);

    private static string NodeOf<T>()
        where T : WorldMapItem =>
        Map.GetAreaOfType<T>()!.Node.Data.m_ID;

    /// <summary>A hidden line counts as 0.</summary>
    private static long[] ReadLoot(string path) => Array.ConvertAll(s_Loot, loot =>
        World.Find(path.Replace("{0}", loot.Name)) is { ActiveInTree: true } line
            ? long.Parse(string.Concat(line.Get<Text>()!.Value.Where(char.IsAsciiDigit)), provider: null)
            : 0);

    /// <summary>Takes a share of its remaining health from every building.</summary>
    private static void Damage(Func<BuildingUnit, float> share, Unit? giver = null)
    {
        // The list is copied first, because a hit may destroy a building and so change what is
        // being enumerated.
        foreach (BuildingUnit building in UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>().Where(building => share(building) > 0).ToArray())
        {
            // A share below 1 is taken of the current health, so .43 of 200 is 86. For a share of
            // 1 a huge fixed amount is used, which leaves no remainder to rounding.
            float damage = share(building) < 1 ? building.GetHealth().GetCurrentHealth() * share(building) : 1_000_000;
            HitManager.ApplyHit(new Hit(giver, building, new AttackInfo(damage, heal: false)));
        }
    }

    /// <summary>The player has room for all three kinds of loot, and two areas: one invaded by a player, one by a challenge.</summary>
    private void OpenMapOfGrownPlayer(Uri? server = null)
    {
        LogIn();
        ChangePlayer(static player =>
        {
            player.Played.Buildings.Clear();
            string[] buildings = ["HQ10", "Radar02", "OilStor10", "MetalStor10", "IntelStor02"];
            // Centres the five buildings at -9, -3, 3, 9 and 15, six apart in one row.
            for (int i = 0; i < buildings.Length; i++)
                player.AddBuilding(BuildingDB.Get(NameId.Of($"BBuild_{buildings[i]}"))!, (i * 6) - 9, -14, ServerTime.UtcNowTimestamp);
            player.Played.Areas.UnionWith([2, 3]);
        });
        Roster<RosterUnit> cards = PlayerWallet.Get()!.GetUnitRoster();
        PreBattleManager.SetEquippedHero(cards.SafeGetByName("Hero_Grannik"));
        PreBattleManager.SetEquippedUnit(cards.SafeGetByName("Troop_Bosun"), 0);
        // The restart makes the game load the player as changed on the server. Lines is emptied
        // afterwards, so the tests judge only what follows.
        RestartGame(server);
        Lines.Clear();
        EnterBase();
        OpenMap();
    }

    private void OpenMap()
    {
        WorldMapButton.ClickedMap();
        AwaitMode(GameMode.WorldMap);
    }

    private void AwaitMode(GameMode mode)
    {
        // The mode alone is not enough, since it can already match while the change is still
        // running.
        RunUntil(() => GameFlowManager.GetMode() == mode && !GameFlowManager.IsChangingModes());
        WaitForServer();
        Idle();
        SkipConversation();
    }

    private void Select(string node)
    {
        // Deselecting first lets a node that is still selected open its panel anew.
        Map.Deselect();
        Map.SelectNode(node);
        Idle(2);
    }

    private void Attack()
    {
        DoubleClick("Battle/Attack");
        AwaitMode(GameMode.Battle);
    }

    private void StartBattle()
    {
        // The battle button appears in the same place.
        DoubleClick("Scout/ChooseSquad");
        // The second click must not have pressed the battle button, or this screen would already
        // be gone.
        Assert.True(PreBattleSquadSelectScreen.Get()!.IsOpen());
        DoubleClick("Slots/Battle");
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
        Idle();
    }

    private void AwaitResult()
    {
        RunUntil(static () => World.Find("BattleRewards/Buttons")?.ActiveInTree == true);
        Idle(2);
        SkipConversation();
    }

    private void LeaveForMap()
    {
        DoubleClick("BattleRewards/Buttons/Map");
        AwaitMode(GameMode.WorldMap);
    }

    private void DoubleClick(string path)
    {
        // The place is looked up once, so the second click hits whatever has appeared there since.
        // CenterOf throws if the element is not shown.
        Vector2 point = CenterOf(path);
        for (int click = 0; click < 2; click++)
        {
            Input.Inject.Click(point);
            Idle(DOUBLE_CLICK);
        }

        WaitForServer();
        Idle();
    }
}
