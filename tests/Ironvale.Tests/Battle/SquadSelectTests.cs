/*
 * Works the squad screen through clicks and drags on named nodes and checks which cards are
 * equipped, saved and taken into battle. Most tests begin with Open, which starts a camp in scout
 * mode and goes on to the squad screen; Do then plays an action, and the Squad string shows the
 * result in one line. Fight presses the battle button and returns the cards the battle was loaded
 * with. Some tests write preferences, roster cards or currency directly, to set up a state the
 * pointer could not easily reach.
 */
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The squad screen, used with the pointer.</summary>
public sealed class SquadSelectTests : WholeGameTest
{
    /// <summary>
    /// Path of the hero's slot. Unit slots in such paths count from 1, while PreBattleManager and
    /// the preference keys count from 0, so Units/1 is GetEquippedUnit(0).
    /// </summary>
    private const string HERO = "Slots/Hero/Own";

    /// <summary>Hero, units and spells by the last word of their names; a dash for an empty slot.</summary>
    private static string Squad => string.Join(' ', PreBattleManager.GetEquippedUnits().Prepend(PreBattleManager.GetEquippedHero())
        .Concat<IRosterItem?>(PreBattleManager.GetEquippedSpells()).Select(static card => card?.GetSquadData().m_Name.Split('_')[^1] ?? "-"));

    /// <summary>
    /// Read anew at each use, so a test must copy the amount before it spends anything.
    /// </summary>
    private static long Metal => CurrencyManager.Instance.GetAmountOf(CurrencyType.Metal);

    private static long Diamonds => CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

    [Fact]
    public void Cards_are_placed_by_click_and_drag_and_saved_squads_keep_them()
    {
        Open("Camp_B05", ["Hero_Grannik01", "Hero_Ottoline01", "Troop_Lobber01", "Sea_Tug01"], ["Sp_B_Soup01"]);
        RosterUnit boat = PreBattleManager.GetEquippedUnits().OfType<RosterUnit>().Single(static unit => unit.GetData().m_Name == "Sea_Tug");
        boat.Injure();
        // A boat in a land camp bars the battle, but even when injured it adds nothing to the cost
        // of drying out, and the scout screen offers no such button.
        Assert.Equal((CantBattleReason.LandLocked, 0), (PreBattleManager.Get()!.GetCantBattleReason(), PreBattleManager.GetTotalUnitStartSupplyCost()));
        PreBattleManager.GoToScoutScreen();
        Idle();
        Assert.Null(World.Find("Scout/DryOut"));
        Do("Scout/ChooseSquad");
        // Healed, so that the later click on Sea_Tug is refused for the land alone and not for an
        // injury.
        boat.Heal();
        // The key now exists but names no hero, so choosing squad 2 empties the slots. A number
        // with nothing saved would leave the equipped squad in place.
        Prefs.SetInt("SAVED_ROSTER_2_HERO_Brask", CardData.INVALID_ID);
        (string Action, string Squad)[] steps =
        [
            ("Saved/2", "- - - - - - - - -"),
            ("Slots/Battle", "- - - - - - - - -"),
            ("Others/Sea_Tug", "- - - - - - - - -"),
            ("Leaders/Hero_Grannik", "Grannik - - - - - - - -"),
            ("Leaders/Hero_Grannik", "Grannik - - - - - - - -"),
            ("Leaders/Hero_Ottoline", "Grannik Ottoline - - - - - - -"),
            ("Units/3", "Grannik Ottoline - - - - - - -"),
            ("Others/Troop_Bosun", "Grannik Ottoline - Bosun - - - - -"),
            ("Others/Troop_Lobber", "Grannik Ottoline Lobber Bosun - - - - -"),
            ("Others/Troop_Deckhand", "Grannik Ottoline Lobber Bosun - - - - -"),
            ("Units/2", "Grannik Ottoline Deckhand Bosun - - - - -"),
            ("Others/Sp_B_Soup", "Grannik Ottoline Deckhand Bosun - - Soup - -"),
            ("Saved/Save", "Grannik Ottoline Deckhand Bosun - - Soup - -"),
            ("Others/Troop_Lobber>Units/5", "Grannik Ottoline Deckhand Bosun - - Soup - -"),
            ("Others/Troop_Lobber>Units/3", "Grannik Ottoline Deckhand Lobber - - Soup - -"),
            ($"Units/1>{HERO}", "Ottoline Grannik Deckhand Lobber - - Soup - -"),
            ($"{HERO}>Units/3", "- Grannik Deckhand Ottoline - - Soup - -"),
            ("Units/2>Others/Troop_Bosun", "- Grannik Bosun Ottoline - - Soup - -"),
            ("Spells/1>Others/Sp_B_Crate", "- Grannik Bosun Ottoline - - Crate - -"),
            ("Units/1/*/Full/Remove", "- - Bosun Ottoline - - Crate - -"),
            ("Saved/2", "Grannik Ottoline Deckhand Bosun - - Soup - -"),
        ];
        // The nine words are the hero, five units and three spells. Choosing Units/3 and then
        // Bosun fills the third unit slot. Deckhand finds no open slot, so the click only selects
        // him until Units/2 is clicked, where he replaces Lobber. Dragging a hero onto another
        // swaps them, but dragging the hero onto Lobber leaves the hero slot empty, as Lobber
        // cannot lead.
        foreach ((string action, string squad) in steps)
        {
            Do(action);
            // The action is compared with itself only so that a failure names the step.
            Assert.Equal((action, squad), (action, Squad));
        }

        // Swapping the two heroes makes the squad differ from the saved one, so the save button
        // must show.
        Do($"Units/1>{HERO}");
        Assert.True(World.Find("Saved/Save")!.ActiveInTree);
        AssertTextsFit(PreBattleSquadSelectScreen.Get()!);
        // Cards come hero first and then by slot, without the empty ones. The flare leads the
        // spells although Squad does not show it.
        Assert.Equal(["Hero_Ottoline", "Hero_Grannik", "Troop_Deckhand", "Troop_Bosun"], Fight().Select(static card => SoldierDB.Get(card.ID)!.m_Name));
        Assert.Equal(["Sp_Gen_Flare", "Sp_B_Soup"], BattleInitData.Get().GetSpells().Select(static id => SpellDB.Get(id)!.m_Name));
    }

    [Fact]
    public void The_first_squad_saved_under_a_number_is_the_equipped_one()
    {
        Open("Camp_B05", ["Hero_Grannik01", "Troop_Bosun01"], []);
        // The first click finds nothing under 3 and keeps the squad, Save stores it, Remove takes
        // Bosun out, and the last click must bring him back.
        foreach (string action in (string[])["Saved/3", "Saved/Save", "Units/1/*/Full/Remove", "Saved/3"])
            Do(action);
        Assert.Equal("Grannik Bosun - - - - - - -", Squad);
    }

    [Fact]
    public void Leaving_the_page_ends_what_was_begun_there()
    {
        Open("Camp_B05", ["Hero_Grannik01", "Troop_Bosun01"], []);
        // The drag is played by hand, because the button must still be down when the page is left.
        Input.Inject.Move(CenterOf("Others/Troop_Deckhand"));
        Input.Inject.Press();
        Idle(.8);
        Input.Inject.Move(CenterOf("Units/1"));
        Idle(.3);
        Assert.NotNull(DragAndDrop.Get().GetCurrentDraggable());
        Leave();
        Input.Inject.Release();
        Idle(.3);
        // The late release must not put Deckhand in the place of Bosun.
        Assert.Equal("Grannik Bosun - - - - - - -", Squad);

        PreBattleManager.GetEquippedUnit(0)!.Injure();
        Do("Scout/ChooseSquad");
        Do("Units/1");
        Assert.True(World.Find("DrySlot")?.ActiveInTree);
        Leave();
        Do("Scout/ChooseSquad");
        // Passes both when the node is gone and when it is merely inactive.
        Assert.NotEqual(true, World.Find("DrySlot")?.ActiveInTree);

        void Leave()
        {
            Input.Inject.Press(Key.Escape);
            Idle(1);
            Assert.True(ScreenManager.Get().IsScreenOpen(ScreenType.Scout));
        }
    }

    [Fact]
    public void A_hero_who_was_taken_out_at_sea_can_return_to_the_squad()
    {
        Open("Camp_B06", ["Hero_Grannik01"], []);
        Do($"{HERO}/Full/Remove");
        Assert.StartsWith("- ", Squad, StringComparison.Ordinal);
        Do("Leaders/Hero_Grannik");
        Assert.StartsWith("Grannik ", Squad, StringComparison.Ordinal);
    }

    [Fact]
    public void A_second_hero_is_not_put_where_he_cannot_fight_at_sea()
    {
        Open("Camp_B15", ["Hero_Grannik01", "Hero_Ottoline01"], []);
        Do("Leaders/Hero_Ottoline");
        Assert.Equal(("Grannik - - - - - - - -", CantBattleReason.None), (Squad, PreBattleManager.Get()!.GetCantBattleReason()));
        // The click on Ottoline found no place for her but left her selected, so clicking the hero
        // slot exchanges her for Grannik.
        Do(HERO);
        Assert.Equal("Ottoline - - - - - - - -", Squad);
        Do("Leaders/Hero_Grannik>Units/2");
        Assert.Equal("Ottoline - - - - - - - -", Squad);
    }

    [Fact]
    public void A_slot_that_is_dropped_on_a_boat_stays_as_it_is_on_land()
    {
        Open("Camp_B05", ["Hero_Grannik01", "Troop_Bosun01", "Sea_Tug01"], []);
        Do("Units/2/*/Full/Remove");
        // Dropping a slot on a card normally puts that card into the slot; a boat cannot fight
        // here, so Bosun must stay.
        Do("Units/1>Others/Sea_Tug");
        Assert.Equal("Grannik Bosun - - - - - - -", Squad);
    }

    [Fact]
    public void The_mail_plane_is_of_the_own_side_after_a_replay_of_the_others()
    {
        GameWorld.RegisterMaterials();
        FightStart.Begin(new FightOptions { Row = "Camp_B01", Scout = true, Squad = ["Hero_Grannik01", "Troop_Bosun01"], Spells = ["Sp_B_Mail01"] });
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle, 120, frame: 0);
        // Set while the mode is already Battle but before the scout screen opens, so the plane of
        // the other side's spell could linger into the own battle.
        BattleInitData.Get().SetSpells([NameId.Of("Sp_S_Lights01")]);
        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.Scout), 120);
        Idle();
        SkipConversation();
        Do("Scout/ChooseSquad");
        Fight();
        Assert.Equal("Spell_Vireth_Model01", SpellManager.Get().GetPlanePrefab()!.Name);
    }

    [Fact]
    public void A_new_player_level_opens_its_slots_at_once()
    {
        Open("Camp_B01", ["Hero_Grannik01", "Troop_Lobber01", "Troop_Patcher01"], []);
        // Index 2 is the third unit slot, the first one left free by Lobber and Patcher.
        Assert.False(IsOpen(2));
        PlayerWallet.Get()!.AwardXP(100_000);
        Idle();
        Assert.True(IsOpen(2));
        Do("Others/Troop_Deckhand");
        Assert.Equal("Grannik Lobber Patcher Deckhand - - - - -", Squad);

        // The search also yields the hero's drop target, which is left out so that Single finds
        // one match for the index.
        static bool IsOpen(int slot) =>
            !World.All<PreBattleDropTargetUnit>().Single(own => own is not PreBattleDropTargetHero && own.GetIndex() == slot).IsLevelLocked();
    }

    [Fact]
    public void A_lent_squad_takes_its_slots_and_the_own_copy_of_its_leader_stays_at_home()
    {
        Open("Camp_B09", ["Hero_Ottoline01", "Troop_Lobber01", "Sea_Tug01", "Troop_Bosun01", "Hero_Grannik01", "Troop_Deckhand01"], []);
        // Indices 3 and 4 are the slots behind the three lent units. The own Grannik must drop out
        // because the camp already lends him as leader, while Deckhand goes along.
        PreBattleManager.SetEquippedUnit(PlayerWallet.Get()!.GetUnitRoster().SafeGetByName("Hero_Grannik"), 3);
        PreBattleManager.SetEquippedUnit(PlayerWallet.Get()!.GetUnitRoster().SafeGetByName("Troop_Deckhand"), 4);
        AssertTextsFit(PreBattleSquadSelectScreen.Get()!);

        Assert.Equal(
            ["Hero_Grannik Campaign", "Troop_Patcher Campaign", "Troop_Bosun Campaign", "Troop_Bosun Campaign", "Troop_Deckhand Self"],
            Fight().Select(static card => $"{SoldierDB.Get(card.ID)!.m_Name} {card.Source}"));
    }

    [Fact]
    public void The_equipped_and_the_saved_squad_keep_the_places_in_which_a_camp_lends_members()
    {
        Open("Camp_B09", ["Hero_Ottoline01", "Troop_Lobber01", "Sea_Tug01", "Troop_Bosun01", "Troop_Deckhand01"], []);
        PreBattleManager.SaveCurrentRoster(2);
        Do("Saved/2");
        // The lent hero and the first three unit slots show as dashes, leaving Deckhand at index
        // 3.
        Assert.Equal("- - - - Deckhand - - - -", Squad);
        Do("Others/Troop_Lobber>Units/4");
        Do("Saved/Save");
        Assert.Equal("- - - - Lobber - - - -", Squad);

        GameFlowManager.SetGameMode(GameMode.Base);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes(), 120);
        // Back at the base the covered places show their own cards again. Lobber has moved from
        // index 0 to index 3, so his old place is empty and Deckhand is out.
        Assert.Equal("Ottoline - Tug Bosun Lobber - - - -", Squad);
        Assert.Equal(
            new[] { "Hero_Ottoline", "Sea_Tug", "Troop_Lobber" }.Select(NameId.Of),
            new[] { "HERO_Brask", "UNIT_Brask1", "UNIT_Brask3" }.Select(static place => Prefs.GetInt("SAVED_ROSTER_2_" + place)));
    }

    [Fact]
    public void A_soaked_squad_cannot_fight_until_it_is_dried_out_at_the_price_shown()
    {
        Open("Camp_B05", ["Hero_Grannik01", "Troop_Bosun01"], ["Sp_B_Soup01"]);
        RosterUnit hero = PreBattleManager.GetEquippedHero()!, bosun = PreBattleManager.GetEquippedUnit(0)!;
        RosterSpell soup = PreBattleManager.GetEquippedSpell(0)!;
        // The server's player and the client's roster cards are changed alike, so that both agree
        // on what has to be paid for.
        ChangePlayer(player =>
        {
            player.Belongings.Cards["Hero_Grannik"].Injured = player.Belongings.Cards["Troop_Bosun"].Injured = Server.Clock.Now;
            player.Belongings.Cards["Sp_B_Soup"].Charges = 0;
        });
        hero.Injure();
        bosun.Injure();
        soup.SetCharges(0);
        Do("Slots/Battle");
        // The screen staying open shows that the battle was refused.
        Assert.True(PreBattleSquadSelectScreen.Get()!.IsOpen());

        long before = Metal;
        Do("Units/1");
        AssertTextsFit(PreBattleSquadSelectScreen.Get()!);
        Do("DrySlot/Buttons/Supply");
        Do("Others/Sp_B_Soup");
        Do("ChargeCard/Buttons/Supply");
        Assert.Equal((false, 1), (bosun.IsInjured(), soup.GetCurrentCharges()));
        Assert.Equal(before - bosun.GetHealCost() - soup.GetResupplyCost(), Metal);

        // Metal is emptied on the server and in the client, so the resupply has to offer its price
        // in diamonds.
        ChangePlayer(static player => player.Wallet.Amounts[(int)BraskUtil.ConvertCurrency(CurrencyType.Metal)] = 0);
        CurrencyManager.Instance.DeductCost(CurrencyType.Metal, Metal, CurrencySource.heal_unit);
        before = Diamonds;
        Do("Slots/Resupply");
        // Taken from the label itself, so that the amount charged is compared with the amount
        // shown.
        long price = long.Parse(World.Find("CantAffordResupply/Popup/Panel/Buttons/Buy/Price/Number")!.Get<Text>()!.Value, provider: null);
        Do("Buttons/Buy");
        Assert.Equal((before - price, false, true), (Diamonds, hero.IsInjured(), soup.HasMaxCharges()));
        // Hero and Bosun; spells are not among these cards.
        Assert.Equal(2, Fight().Length);
    }

    [Fact]
    public void A_squad_left_by_another_account_has_no_unowned_cards_and_none_in_locked_slots()
    {
        GameWorld.RegisterMaterials();
        FightStart.Begin(new FightOptions { Row = "Camp_B01", Scout = true, Squad = ["Hero_Grannik01", "Troop_Deckhand01"] });
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Battle, 120, frame: 0);
        // Written before the scout screen opens, so that the squad is read with them: index 1 gets
        // a card the player does not own, index 4 one in a locked slot. Both must come out empty.
        Prefs.SetInt("ROSTER_UNIT_Brask1", NameId.Of("Sea_Kettle"));
        Prefs.SetInt("ROSTER_UNIT_Brask4", NameId.Of("Troop_Bosun"));

        RunUntil(static () => ScreenManager.Get().IsScreenOpen(ScreenType.Scout), 120);
        Idle();

        Assert.Equal("Grannik Deckhand - - - - - - -", Squad);
    }

    private void Open(string row, string[] squad, string[] spells)
    {
        GameWorld.RegisterMaterials();
        FightStart.Begin(new FightOptions { Row = row, Scout = true, Squad = squad, Spells = spells });
        RunUntil(static () => !GameFlowManager.IsChangingModes() && ScreenManager.Get().IsScreenOpen(ScreenType.Scout), 120);
        Idle();
        // The conversation has to be out of the way before the button can be clicked.
        SkipConversation();
        Do("Scout/ChooseSquad");
    }

    private BattleInitData.BattleCard[] Fight()
    {
        Do("Slots/Battle");
        RunUntil(static () => BattleTimer.Get() is { IsDoneLoading: true });
        // Each test that ends in a battle thereby also checks that nothing was logged as an error
        // on the way.
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
        return BattleInitData.Get().GetCards();
    }
}
