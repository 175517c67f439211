/*
 * Plays whole battles in the running game and checks the scouting and result screens against the
 * wallet, the battle data and the roster. A test starts with Begin, lets the game advance through
 * the inherited RunUntil and Idle, acts through managers or Press, then looks up scene objects by
 * path with IsShown and Read. Wallet, statistics and screens are reached through shared managers,
 * so what one step changes carries into the next and the steps within a test can't be freely
 * reordered.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;
using BattleRewards = Ironvale.Game.UI.BattleRewards;

namespace Ironvale.Tests;

/// <summary>Scouting before a battle, and the result after it.</summary>
public sealed class BattleScreenTests : WholeGameTest
{
    /// <summary>
    /// Paths below BattleRewards/Panels. Tests filter this list by visibility and compare the
    /// result with a single entry, so a second visible outcome fails just as a missing one does. A
    /// new outcome must be added here to be covered.
    /// </summary>
    private static readonly string[] s_Outcomes =
    [
        "Crate/Prize", "Crate/Full", "Crate/NoCharge", "Crate/TooFewStars", "Crate/Taken", "FirstWin/Grade", "FirstWin/Full",
    ];

    /// <summary>
    /// Reads the wallet afresh on each use, so a test must copy it to a local before the step whose
    /// effect it measures.
    /// </summary>
    private static long Metal => CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal);

    private static RosterUnit Hero => PreBattleManager.GetEquippedHero()!;

    [Fact]
    public void Scouting_shows_the_clicked_building_and_resupplies_the_squad()
    {
        Begin("Camp_B09", scout: true);
        // An open screen is not enough: the mode change must be over too before the test reads or
        // taps anything.
        RunUntil(static () => !GameFlowManager.IsChangingModes() && ScreenManager.Get().IsScreenOpen(ScreenType.Scout), 120);
        Idle();
        SkipConversation();
        Idle(2);
        long offered = BattleInitData.Get().GetPveData()!.GetStolenResources(CurrencyType.Oil);
        Assert.Equal(Game.UI.Util.ResourceQuantity(offered), Read("Scout/Stakes/Oil/Value"));
        Assert.False(IsShown("Scout/Stakes/Intel"));
        Assert.True(IsShown("Scout/Stakes/Stronger"));

        BuildingUnit turret = FindBuilding(BuildingRole.Turret), headquarters = FindBuilding(BuildingRole.HQ);
        Inspect(turret);
        Assert.Equal(turret.GetData().GetTextName(), Read("Scout/Building/Name"));
        Assert.True(IsShown("Scout/Building/Damage") && ShowsRange(turret));
        // Moving from the turret to the headquarters keeps the panel open but must drop the damage
        // line and the turret's range circle. The second tap on the headquarters then closes the
        // panel.
        Inspect(headquarters);
        Assert.True(IsShown("Scout/Building") && !IsShown("Scout/Building/Damage") && !ShowsRange(turret));
        Inspect(headquarters);
        Assert.False(IsShown("Scout/Building"));

        // The turret is selected again so the text check covers a filled building panel, and so a
        // range circle is showing that the start of the battle has to remove.
        Inspect(turret);
        AssertTextsFit(World.First<PreBattleScoutScreen>()!);
        long price = PreBattleManager.GetTotalSpellRechargeCost(), before = Metal;
        Assert.True(price > 0);
        Text offer = World.Find("Scout/Stakes/Metal/Value")!.Get<Text>()!;
        Color paid = offer.Color;
        CurrencyManager.Instance.AddCurrency(CurrencyType.Metal, int.MaxValue, CurrencySource.none);
        Idle(1);
        Assert.Equal(PreBattleLootInfo.UnpaidColor, offer.Color);

        Press("Scout/DryOut");
        Assert.Equal((before - price, false), (Metal, IsShown("Scout/DryOut")));
        Idle(1);
        Assert.Equal(paid, offer.Color);

        PreBattleManager.Get()!.EquipCards();
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
        Assert.False(ShowsRange(turret) || ScreenManager.Get().IsScreenOpen(ScreenType.ResourceBars));
        Assert.Equal(ScreenDepth.Background, ResourceCanvas.Get()!.Depth);

        // Brings the building into view first and lets the game run, so the tap is made with the
        // camera already moved.
        void Inspect(BuildingUnit building)
        {
            TopDownCameraManager.Pan(building.Transform.Position, 3);
            Idle(2);
            Tap(building.Transform.Position);
        }

        // Tests the child's active flag as well as its name, so a circle that exists but is
        // switched off counts as hidden.
        static bool ShowsRange(BuildingUnit building) =>
            building.Transform.Children.Any(static child => child.Name == "RangeCircle" && child.Object.Active);
    }

    [Fact]
    public void A_first_win_pays_what_it_shows_and_the_soaked_hero_dries_out_once()
    {
        Fight fight = Begin("Camp_B02");
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        PveMapData camp = BattleInitData.Get().GetPveData()!;
        long before = Metal, loot = camp.GetStolenResources(CurrencyType.Metal);
        // Reporting the hero as used and killed gives the result screen a wet card and a drying
        // price without playing the fight out.
        BattleStats.CardUsed(Hero.GetID());
        BattleStats.UnitKilled(Hero.GetID());

        VictoryConditions.Get()!.CheatWin();
        RunUntil(static () => IsShown("BattleRewards/Victory"));
        // The wallet already holds the loot while the displayed amount is still the old one. This
        // must be checked before WaitForButtons, because by then the display has caught up.
        Assert.Equal((before + loot, before), (Metal, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.Metal)));
        Assert.InRange(ResourceCanvas.Get()!.MetalCurrencyBar!.Bar!.AnchorMax.X, 0, .9f);
        WaitForButtons();

        Assert.Equal(Metal, CurrencyManager.Instance.GetDisplayAmountOf(CurrencyType.Metal));
        Assert.Equal($"{loot}/{loot}", Read("BattleRewards/Panels/Loot/Lines/Metal/Number"));
        Assert.Equal("11/12", Read("BattleRewards/Panels/Loot/Hold/Count"));
        Assert.Equal($"+{camp.m_GemContentValue}", Read("BattleRewards/Panels/FirstWin/Diamonds/Number"));
        Assert.NotNull(PlayerWallet.Get()!.GetCrates()[0]);
        Assert.True(IsShown("BattleRewards/Panels/Squad/Cards/Wet/Drop"));
        AssertTextsFit(World.First<BattleRewards>()!);

        // Both presses happen before the server is waited for. The balance may fall by one heal
        // cost only, so the second press must not charge again.
        Press("BattleRewards/Panels/Squad/Body/DryOut", times: 2);
        Assert.Equal(before + loot - Hero.GetHealCost(), Metal);
        Assert.False(Hero.IsInjured() || IsShown("BattleRewards/Panels/Squad/Body/DryOut") || IsShown("BattleRewards/Panels/Squad/Cards/Wet"));
    }

    [Fact]
    public void The_result_shows_the_crate_or_exactly_one_reason_for_its_absence()
    {
        Fight fight = Begin("Camp_B02");
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        PlayerWallet.Get()!.AddKeyWithQuantity((int)TutorialKey.Cargo, 1);
        BuildingData turret = DBManager.Tables.Buildings.Get(NameId.Of("SDef_MGTurret01"))!;
        // The turret gets two kills and the cannon one, so the tip must name the turret. The
        // cannon comes first so that merely picking the first killer would fail.
        foreach (BuildingData defender in (BuildingData[])[DBManager.Tables.Buildings.Get(NameId.Of("SDef_Cannon01"))!, turret, turret])
            BattleStats.SoldierLost(new Loss(Hero.GetID(), defender));
        BattleStats.UnitKilled(Hero.GetID());
        VictoryConditions.Get()!.Retreat();
        WaitForButtons();
        Assert.True(IsShown("BattleRewards/Defeat") && !IsShown("BattleRewards/Victory"));
        Assert.Contains(turret.GetTextName(), Read("BattleRewards/Advice/Tip/Text"));
        BattleRewards screen = World.First<BattleRewards>()!;
        AssertTextsFit(screen);
        (int Stars, int Charges, bool Earned, bool Stored, int Diamonds, string Shown)[] cases =
        [
            (0, 5, false, false, 0, "Crate/TooFewStars"),
            (2, 0, false, false, 0, "Crate/TooFewStars"),
            (2, 5, true, true, 0, "Crate/Prize"),
            (3, 0, false, false, 0, "Crate/NoCharge"),
            (3, 5, false, false, 0, "Crate/Taken"),
            (3, 5, true, false, 0, "Crate/Full"),
            (3, 5, true, true, 0, "Crate/Prize"),
            (3, 5, true, false, 10, "FirstWin/Full"),
            (3, 0, true, true, 10, "FirstWin/Grade"),
        ];

        // Earned without stored means Full. Neither means TooFewStars below three stars; at three
        // it means NoCharge with no charges left and Taken otherwise. The reply outranks the
        // stars: (2, 5, true, true, 0) still shows the prize. Diamonds move the outcome to the
        // FirstWin panel.
        foreach ((int stars, int charges, bool earned, bool stored, int diamonds, string shown) in cases)
        {
            // Completed objectives are not cleared between cases, so star counts must never fall
            // down the table. Two stars complete objectives 0 and 1, and a following three-star
            // case adds objective 2.
            for (int star = 0; star < stars; star++)
                BattleStats.SetStarObjectiveComplete((BattleStats.StarObjective)star);
            var reply = new Messages.BattleRewards
            {
                rewards = new() { ["HardCurrency"] = diamonds },
                giveCargoReward = earned,
                cargoReward = stored ? new CargoServerUpdate { type = "Gold", slot = 1 } : null,
            };
            screen.Initialize(reply, new BattleCargoState(charges, 0));
            WaitForButtons();

            Assert.Equal((stars < 3, stars == 3), (IsShown("BattleRewards/Advice"), IsShown("BattleRewards/Remark")));
            Assert.Equal([shown], s_Outcomes.Where(static outcome => IsShown($"BattleRewards/Panels/{outcome}")));
            // The metal line follows the charges alone: (3, 0, true, true, 10) earns a crate and
            // diamonds yet hides it.
            Assert.Equal(charges > 0, IsShown("BattleRewards/Panels/Loot/Lines/Metal"));
            AssertTextsFit(screen);
        }

        foreach (BuildingUnit? building in UnitManager.Get()!.GetAllBuildings())
            building?.GetHealth().SetMaxHealth(0);
        // The reply pays no metal, so the line needs a note giving the reason. Zero must come
        // first because the added million stays in the wallet, and the check after this loop
        // relies on the store being full.
        foreach (int metal in (int[])[0, 1_000_000])
        {
            CurrencyManager.Instance.AddCurrency(CurrencyType.Metal, metal, CurrencySource.none);
            screen.Initialize(new Messages.BattleRewards(), new BattleCargoState(5, 0));
            WaitForButtons();
            string note = metal > 0
                ? $"{LocUtil.Localize("Text_ResourceNotification_MaxCapacity")} −{BattleInitData.Get().GetCurrency(CurrencyType.Metal)}"
                : LocUtil.Localize("Text_Battle_StillStanding");
            Assert.Equal(note, Read("BattleRewards/Panels/Loot/Lines/Metal/Note/Text"));
            AssertTextsFit(screen);
        }

        // Loot that fills the store has been paid.
        screen.Initialize(new Messages.BattleRewards { rewards = new() { ["Metal"] = 1 } }, new BattleCargoState(5, 0));
        WaitForButtons();
        Assert.False(IsShown("BattleRewards/Panels/Loot/Lines/Metal/Note"));

        // Clears the loop's stars, so Taken has to come from the camp's completion key. Without
        // that key, zero stars gave TooFewStars in the table.
        BattleStats.Reset();
        PlayerWallet.Get()!.AddKeyWithQuantity(BattleInitData.Get().GetCamp()!.m_CompleteID, 3);
        screen.Initialize(new Messages.BattleRewards(), new BattleCargoState(0, 0));
        WaitForButtons();
        Assert.Equal(["Crate/Taken"], s_Outcomes.Where(static outcome => IsShown($"BattleRewards/Panels/{outcome}")));
        // Runs last so that it covers log lines from every step above, at Error or any higher
        // kind.
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    [Fact]
    public void The_stars_stay_hidden_when_the_store_leads_back_to_a_card()
    {
        Fight fight = Begin("Camp_B02");
        RunUntil(() => fight.IsFighting, 120, frame: 0);
        BattleStats.CardUsed(Hero.GetID());
        BattleStats.UnitKilled(Hero.GetID());
        VictoryConditions.Get()!.CheatWin();
        WaitForButtons();
        // Reserving the whole balance makes the resupply unaffordable, which opens the screen that
        // leads to the store.
        CurrencyManager.Instance.Reserve(CurrencyType.Metal, Metal);
        Press("BattleRewards/Panels/Squad/Cards/Wet");
        Assert.False(IsShown("BattleRewards/Victory"));
        World.First<UnitInfoScreen>()!.Panel!.ButtonBeginSupply();
        Idle();
        World.First<CantAffordResupplyScreen>()!.ButtonStore();
        Idle();
        ScreenManager.Get().CloseScreen(ScreenType.Store);
        Idle();

        // Closing the store returns to the unit card, not to the result, so the stars must wait
        // until the card itself is closed.
        Assert.False(IsShown("BattleRewards/Victory"));
        Assert.NotNull(ResourceCanvas.Get()!.GetVisibleBar(CurrencyType.Unit));
        ScreenManager.Get().CloseScreen(ScreenType.UnitInfoScreen);
        Idle();
        Assert.True(IsShown("BattleRewards/Victory"));
    }

    /// <summary>
    /// With scout set, the caller waits for the scouting screen; otherwise it waits for the
    /// returned fight to report IsFighting.
    /// </summary>
    private static Fight Begin(string row, bool scout = false)
    {
        GameWorld.RegisterMaterials();
        return FightStart.Begin(new FightOptions { Row = row, Scout = scout });
    }

    private static BuildingUnit FindBuilding(BuildingRole role) =>
        UnitManager.Get()!.GetAllBuildings().First(building => building!.GetBuildingData()!.m_Role == role)!;

    /// <summary>
    /// A path that finds nothing counts as not shown, the same as an inactive object, so paths must
    /// match the scene exactly.
    /// </summary>
    private static bool IsShown(string path) => World.Find(path)?.ActiveInTree == true;

    /// <summary>
    /// Throws when the object or its Text is missing, so a wrong path fails the test at once.
    /// </summary>
    private static string Read(string path) => World.Find(path)!.Get<Text>()!.Value;

    private void WaitForButtons()
    {
        RunUntil(static () => IsShown("BattleRewards/Buttons"));
        Idle();
    }

    /// <summary>
    /// Finds the button once and presses it repeatedly with no game time in between, then lets the
    /// server answer and the screen settle.
    /// </summary>
    private void Press(string path, int times = 1)
    {
        Button button = World.Find(path)!.Get<Button>()!;
        for (int i = 0; i < times; i++)
            button.Press();
        WaitForServer();
        Idle();
    }
}
