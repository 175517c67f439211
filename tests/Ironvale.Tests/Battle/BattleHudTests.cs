/*
 * Plays the battle HUD in a running game world and checks what the player would see: cards,
 * notices, bars, signs, pointers, clock and objectives. A test begins with StartBattle, which
 * fills m_Hud and sets the action points; Hero and Squad are read from m_Hud, so they can't be
 * used before it. It then injects input or changes the battle directly, lets frames pass and reads
 * the state back. Click, MoveTo and Release advance the frames themselves, while Hurt, Heal and
 * Kill act at once and leave the stepping to the caller. Places to click or land on are searched
 * for on the current view, so they have to be looked up again after the window or camera has
 * changed.
 */
using System.Reflection;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The battle HUD in the first camp, played with injected pointer input.</summary>
public sealed class BattleHudTests : WholeGameTest
{
    /// <summary>
    /// The length of a frame handed to the host, so 30 frames are one second. A selected card slows
    /// Time.Scale to a tenth, and the same frames then cover less battle time.
    /// </summary>
    private const double STEP = 1 / 30.0;
    /// <summary>
    /// Has to pay for the hero and the first squad of the default camp together: one test deploys
    /// both and expects this number less the two costs.
    /// </summary>
    private const int POINTS = 6;

    private UnitHUD m_Hud = null!;

    private static ActionPoints Points => ActionPoints.Get()!;

    /// <summary>
    /// The search includes hidden objects, so the text can be read while nothing is shown. Its
    /// value may then be an old one, which is why the tests also ask whether the label runs or is
    /// active.
    /// </summary>
    private static Text Label => World.First<DeployLabel>(inactive: true)!.Object.GetBelow<Text>(inactive: true)!;

    /// <summary>
    /// Relies on the order of the hand: the hero's card comes first and the first squad's second.
    /// The casts throw if another kind of panel stands there.
    /// </summary>
    private UnitSpawningPanel Hero => (UnitSpawningPanel)m_Hud.GetPanels()[0]!;

    private UnitSpawningPanel Squad => (UnitSpawningPanel)m_Hud.GetPanels()[1]!;

    /// <summary>
    /// Goes through the ways in which a drag can end without a landing. In each, the squad must
    /// stay in the hand, the points must not fall, and only the cases with a text key may show a
    /// notice.
    /// </summary>
    [Fact]
    public void A_cancelled_drag_spends_nothing_and_restores_time_and_camera()
    {
        StartBattle();

        // With nobody on the field, running out of points would end the battle.
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        (string Name, Action Cancel, string? Notice)[] cases =
        [
            ("forbidden ground", () => MoveTo(FindPoint(canDrop: false)), "Text_Battle_NoLanding"),
            ("back onto the card", () => MoveTo(Centre(Squad)), null),
            ("onto another card", () => MoveTo(Centre(Hero)), null),
            ("Escape", () => Input.Inject.Press(Key.Escape), null),
            ("too dear", () => Points.SetAP(0), "Text_Battle_TooDear"),
            ("outside the window", () => MoveTo(FindPoint(canDrop: true) with { X = -1 }), null),
            ("end of the battle", static () => VictoryConditions.Get()!.Retreat(), null),
        ];
        // The order matters in two places. A case with a notice is followed by one without, so the
        // 60 frames let the old notice go. Retreating ends the battle, so no case can come after
        // it.
        foreach ((string name, Action cancel, string? notice) in cases)
        {
            Points.SetAP(POINTS);
            Step(60);
            BeginDrag(Squad, FindPoint(canDrop: true));
            // A card in hand slows the battle to a tenth. AssertIdle checks afterwards that the
            // full speed is back.
            Assert.Equal(.1f, Time.Scale, tolerance: .001f);
            Assert.NotNull(World.Find("Squad"));

            cancel();
            Step(2);
            // Read after the cancelling step, because "too dear" sets the points to 0 itself. They
            // may also grow while frames pass, hence the comparison with "at least" below.
            float before = Points.GetRawActionPoints();
            Release();

            Assert.False(Squad.IsSpawned(), name);
            Assert.True(Points.GetRawActionPoints() >= before, name);
            // Without a text key the label must not run at all. Its value counts only while it
            // runs, as a hidden label may still hold the notice of an earlier case.
            Assert.Equal(notice == null ? null : LocUtil.Localize(notice), Label.IsRunning ? Label.Value : null);
            AssertIdle();
        }
    }

    /// <summary>
    /// Nobody has been deployed, so both spells are refused when the ground is clicked, each with
    /// its own reason. The refusal must not start the cooldown, or the player would pay for a
    /// mistake.
    /// </summary>
    [Fact]
    public void A_spell_that_is_refused_says_why()
    {
        const string ALL_HANDS = "Sp_B_AllHands01", SHANTY = "Sp_B_Shanty01";
        StartBattle("Camp_B01", ALL_HANDS, SHANTY);
        foreach ((string card, string reason) in new[] { (ALL_HANDS, "Text_Battle_Nobody"), (SHANTY, "Text_Battle_NobodyThere") })
        {
            // The card is found by its name, not its place. The list of panels can hold nulls, and
            // a panel can be without a card.
            Click(Centre(m_Hud.GetPanels().First(panel => panel?.GetCard()?.m_FullName == card)!));
            Click(FindPoint(canDrop: true));
            Assert.Equal(LocUtil.Localize(reason), Label.Value);
            Assert.False(SpellManager.Get().GetSpell(NameId.Of(card)).OnCooldown());
        }
    }

    /// <summary>
    /// Uses up all charges of one spell and compares the centres of the spell cards before and
    /// after. A hand that closed the gap would move the others under the player's pointer.
    /// </summary>
    [Fact]
    public void A_used_up_spell_keeps_all_cards_in_their_places()
    {
        const string WIND = "Sp_B_Wind01";
        StartBattle("Camp_B01", "Sp_B_Shanty01", "Sp_B_AllHands01", WIND);
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        SpellCardPanel[] cards = [.. m_Hud.GetPanels().OfType<SpellCardPanel>()];
        Vector2[] places = [.. cards.Select(Centre)];
        SpellCardPanel wind = Assert.Single(cards, static card => card.GetCard()?.m_FullName == WIND);
        // The next charge can only be used once the spell is neither in progress nor on cooldown;
        // otherwise BeginSpell would refuse and the assertion in the loop would fail.
        while (wind.GetSpell()!.GetCharges() > 0)
        {
            Assert.True(wind.GetSpell()!.BeginSpell());
            RunUntil(() => !wind.InProgress() && !wind.GetSpell()!.OnCooldown(), 120);
        }

        // Gives the hand a second in which cards would have moved, so the comparison isn't made
        // too early.
        Step(60);

        Assert.Equal(places, cards.Select(Centre));
        Click(Centre(wind));
        Assert.Null(APBasePanel.GetSelectedPanel());
    }

    /// <summary>
    /// Deploys the hero by two clicks and the squad by a drag, during which the window changes its
    /// size.
    /// </summary>
    [Fact]
    public void Cards_deploy_by_drag_and_by_two_clicks_also_across_a_resize()
    {
        StartBattle();
        Click(Centre(Squad));
        // A click on a second card moves the choice to it. Time has to stay slow, since a card is
        // still in hand.
        Click(Centre(Hero));
        Assert.False(Squad.IsSelected());
        Assert.Equal(.1f, Time.Scale, tolerance: .001f);
        Click(FindPoint(canDrop: true));
        Assert.True(Hero.IsSpawned());
        AssertIdle();

        BeginDrag(Squad, FindPoint(canDrop: true));
        // The button is still held here. The earlier target belongs to the old size, so the point
        // is searched for again after the view has settled, and only then is the card released.
        Display.Resize(960, 720);

        // The view follows the new size of the hand.
        Step(30);
        MoveTo(FindPoint(canDrop: true));
        Release();

        Assert.Equal(2, m_Hud.SpawnedUnitCount());
        // Both ways of deploying must charge the cost exactly once: 6 points less the two costs.
        Assert.Equal(POINTS - Hero.GetUnitData()!.m_CostAP - Squad.GetUnitData()!.m_CostAP, Points.GetActionPoints());
        AssertIdle();
    }

    /// <summary>
    /// Follows a flare card from the first click to the second. The line of its order appears only
    /// once the pointer is over the ground, and the hint only after a pause without action.
    /// </summary>
    [Fact]
    public void A_flare_chosen_by_a_click_shows_its_order_until_the_card_is_put_back()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        APBasePanel flare = m_Hud.GetCard(0, isSpell: false, isLeaderSpell: false)!;
        Click(Centre(flare));
        Assert.Null(World.First<LineRenderer>());

        // Who waits for the card to do something is told what comes next.
        Assert.False(Label.IsRunning);
        Step(30);
        Assert.Equal(LocUtil.Localize("Text_Battle_ClickTarget"), Label.Value);
        MoveTo(FindPoint(canDrop: true));
        Assert.NotNull(World.First<LineRenderer>());

        // A second click on the same card puts it back, and the line has to go with it.
        Click(Centre(flare));
        Assert.Null(World.First<LineRenderer>());
        AssertIdle();
    }

    /// <summary>The longer text must find its place in the frame that shows it.</summary>
    [Fact]
    public void The_hint_above_the_leftmost_card_stays_in_the_window()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        // RunUntil returns as soon as the label runs, so the rectangle is read in the first frame
        // that shows the text. Extra steps here would hide a hint that is placed a frame too late.
        Click(Centre(m_Hud.GetCard(0, isSpell: false, isLeaderSpell: true)!));
        RunUntil(static () => Label.IsRunning);
        Rect hint = ((RectTransform)World.First<DeployLabel>()!.Transform).ScreenRect;
        // The upper limit leaves room for the hint's own width. In a window of 1280 pixels, a hint
        // of 200 may start at 1080 at most, so both of its edges are inside.
        Assert.InRange(hint.X, 0, Display.Width - hint.Width);
    }

    /// <summary>
    /// Kills a squad in two stages. After the first death the card must show the loss and stay
    /// unusable; after the last one it must be ready again, and the squad's flare card must be
    /// gone.
    /// </summary>
    [Fact]
    public void A_squad_card_follows_its_squad_until_it_is_wiped_out()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        var flareCard = (SpellCardPanel)m_Hud.GetCard(1, isSpell: false, isLeaderSpell: false)!;
        // A copy from before the first death, so that the test can still name the fallen and the
        // remaining units after the squad's own list has changed.
        Unit[] units = [.. Squad.GetUnits()];

        Kill(units[0]);
        World.Destroy(units[0].Object);
        Step(2);
        Assert.False(Squad.CanDo());
        // The flare must be left with exactly the surviving units, in the same order. An ID of a
        // destroyed unit would make it give orders to nobody.
        Assert.Equal(units[1..].Select(static unit => unit.GetID()), ((FlareSpell)flareCard.GetSpell()!).m_UnitInstanceIDs);
        Image health = Squad.Transform.Find("Face/Health/Fill")!.Get<Image>()!;
        // One unit of several is missing: with four units, three quarters remain. PercentToBarFill
        // turns that share into the fill of the image, so the plain share can't be compared.
        Assert.Equal(BraskUtil.PercentToBarFill(1 - (1f / units.Length)), health.Amount, tolerance: .001f);

        Click(Centre(flareCard));
        Assert.True(flareCard.IsSelected());
        // CanDo is expected to be true after the last death, so the points must cover the cost
        // again.
        Points.SetAP(POINTS);
        Array.ForEach(units[1..], Kill);
        Step(4);
        // The flare card was selected when its squad died. It has to leave the hand all the same,
        // and AssertIdle below checks that it left no selection or slow time behind.
        Assert.False(flareCard.IsRunning);
        Assert.True(Squad.CanDo());
        // The squad counts as one loss with one ID, however many units it had.
        Assert.Equal([Squad.GetUnitData()!.GetID()], BattleStats.GetKilledUnitIDs());
        MoveTo(Centre(Squad));
        Step(30);
        Assert.Equal(LocUtil.Localize("Text_Battle_CanReturn"), Label.Value);
        AssertIdle();
    }

    /// <summary>
    /// The mark comes with the loss of the whole squad and must survive a new landing. The hero,
    /// who has not been lost, must not get one.
    /// </summary>
    [Fact]
    public void A_squad_that_was_lost_keeps_its_mark_after_it_has_landed_again()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        Assert.False(IsMarked(Squad));

        Squad.GetUnits().ForEach(Kill);
        Step(4);
        Assert.True(IsMarked(Squad));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Assert.True(Squad.IsSpawned() && IsMarked(Squad) && !IsMarked(Hero));

        static bool IsMarked(UnitSpawningPanel card) => card.Transform.Find("Face/Soaked")!.Object.ActiveInTree;
    }

    /// <summary>
    /// Checks three conditions for the explanation: it waits while a card is selected, appears
    /// above the lost squad's card once the hand is free, and does not come again with a second
    /// loss.
    /// </summary>
    [Fact]
    public void The_first_mark_of_a_lost_squad_is_explained_once_when_no_card_is_in_hand()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        APBasePanel flare = m_Hud.GetCard(0, isSpell: false, isLeaderSpell: false)!;
        // The selected flare keeps the explanation back while the squad dies.
        Click(Centre(flare));
        Squad.GetUnits().ForEach(Kill);
        Step(4);
        Assert.False(IsExplained());

        // Puts the card back without a click, so that the pointer stays where it is and no other
        // input can bring up a text.
        flare.SetSelected(false);
        RunUntil(IsExplained);
        Assert.Equal(Centre(Squad).X, ((RectTransform)Label.Transform.Parent!).ScreenRect.Center.X, tolerance: 1);
        RunUntil(static () => !IsExplained());

        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        Squad.GetUnits().ForEach(Kill);
        Step(4);
        Assert.False(IsExplained());

        // Both parts are needed: the label keeps its text while hidden, and while visible it may
        // show another hint.
        static bool IsExplained() => Label.Object.ActiveInTree
            && Label.Value == LocUtil.Localize("Text_Battle_RestsAfter", LocUtil.Localize("Text_Time_WholeHours", 24));
    }

    /// <summary>
    /// Losing everybody with too few points would end the battle. Here something is still on its
    /// way each time: first the points for a destroyed building, then the units of a spell that
    /// comes in waves.
    /// </summary>
    [Fact]
    public void A_battle_goes_on_while_earned_points_or_the_next_wave_of_a_spell_are_coming()
    {
        const string VOLUNTEERS = "Sp_B_Hands01";
        StartBattle(spells: VOLUNTEERS);
        BattleTimer.Get()!.EndPreBattle();
        // Regeneration is all but stopped, so the missing point can only come from the building.
        Points.OverrideAPRegen(1e-6f);
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        // One point short of the squad's cost. The building killed next must be worth points, and
        // the headquarters are left out of the choice.
        Points.SetAP(Squad.GetUnitData()!.m_CostAP - 1);
        Kill(UnitManager.Get()!.GetAllBuildings().First(static building => building!.GetBuildingData() is { m_APValue: > 0 } row && !row.IsHQ())!);
        Squad.GetUnits().ForEach(Kill);
        Step(90);
        Assert.True(Squad.CanDo());

        // With no points left, only the units that the spell still brings can keep the battle
        // going.
        Points.SetAP(0);
        BaseSpell spell = SpellManager.Get().GetSpell(NameId.Of(VOLUNTEERS));
        spell.Transform.Position = BraskUtil.ScreenToGround(FindPoint(canDrop: true));
        Reaper reaper = World.Create("Reaper").Add<Reaper>();
        // A round takes 4 frames before the order and 5 after it, and the reaper strikes in the
        // first frame after the order. The deaths therefore fall in frames 5, 14, 23 and 32, not
        // at one moment of the spell only.
        for (int phase = 0; phase < 4; phase++)
        {
            Assert.True(spell.BeginSpell());
            Step(4);
            reaper.IsDue = true;
            Step(5);
            Assert.Equal(BattleEnding.None, VictoryConditions.Get()!.Ending);
        }
    }

    /// <summary>
    /// Everybody is dead and the points are at zero, but the running spell keeps the battle open
    /// until the squad can be paid for.
    /// </summary>
    [Fact]
    public void A_battle_goes_on_while_a_second_wind_brings_points()
    {
        const string WIND = "Sp_B_Wind01";
        StartBattle(spells: WIND);
        BattleTimer.Get()!.EndPreBattle();
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(4);
        Assert.True(SpellManager.Get().GetSpell(NameId.Of(WIND)).BeginSpell());
        Points.SetAP(0);
        Squad.GetUnits().ForEach(Kill);
        // Allows two seconds for each point of the cost and 5 frames to spare: a squad that costs
        // 2 gets 125 frames.
        Step(30 * 2 * Squad.GetUnitData()!.m_CostAP + 5);
        Assert.True(Squad.CanDo());
    }

    /// <summary>
    /// Follows one bar from its creation to its removal. The building must be one without attack,
    /// because a defence keeps its bar, and not the headquarters, whose health is shown elsewhere.
    /// </summary>
    [Fact]
    public void An_overhead_bar_appears_with_damage_and_goes_soon_after_it_or_death()
    {
        StartBattle();
        Unit building = BuildingUnit.GetAllOnScreen().First(
            static unit => !unit.GetData().CanAttack() && !unit.GetBuildingData()!.IsHQ() && !unit.GetUI()!.m_HasSmallBar);
        // Hidden bars are included in the search: before the first damage there must be none at
        // all, not just none in sight.
        Assert.Null(World.First<HealthBar2>(inactive: true));

        // Damage to a building whose UI is hidden still creates the bar, but it may run only once
        // the UI is visible again.
        building.GetUI()!.SetVisible(false);
        Hurt(building, building.GetHealth().GetMaxHealth() * .6f);
        Step(2);
        HealthBar2 bar = World.First<HealthBar2>(inactive: true)!;
        Assert.False(bar.IsRunning);
        building.GetUI()!.SetVisible(true);
        Step(2);
        Assert.True(bar.IsRunning);
        Image fill = bar.Transform.Find("Health")!.Get<Image>()!;
        Assert.Equal(.4f, fill.Amount, tolerance: .001f);
        // A good three seconds without new damage are enough for the bar to go.
        Step(100);
        Assert.False(bar.IsRunning);

        // Leaves a single point of health. The bar must come back, although it had already gone.
        Hurt(building, building.GetHealth().GetCurrentHealth() - 1);
        Step(2);
        Assert.True(bar.IsRunning);
        // Measured in the width of the fill: a building that still stands keeps about 5 pixels.
        // With 1 of 600 health, a bar 60 wide would otherwise fill a tenth of a pixel and look
        // empty.
        Assert.InRange(fill.Amount * fill.Rect.Size.X, 4.9f, 6);

        Kill(building);
        Step(10);
        // After death the empty bar stays for at least 10 frames, so that the last blow can be
        // seen, and has been removed after 20.
        Assert.Equal((true, 0f), (bar.IsRunning, fill.Amount));
        Step(10);
        Assert.False(bar.Exists());
    }

    /// <summary>It smokes, and would seem to be beaten.</summary>
    [Fact]
    public void A_damaged_defence_keeps_its_bar_while_it_stands()
    {
        StartBattle();
        Unit gun = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.m_Role == BuildingRole.Turret);
        Hurt(gun, gun.GetHealth().GetMaxHealth() / 2);
        // Ten seconds, three times as long as it takes the bar of an ordinary building to go.
        Step(300);
        Assert.Equal(1, World.First<HealthBar2>()?.Alpha);

        Kill(gun);
        Step(20);
        Assert.Null(World.First<HealthBar2>());
    }

    /// <summary>
    /// The bar shrinks while nothing happens and returns to its full size with the next hit, even
    /// if that takes only one point of health.
    /// </summary>
    [Fact]
    public void The_bar_of_a_defence_is_small_between_two_attacks()
    {
        StartBattle();
        Unit gun = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.m_Role == BuildingRole.Turret);
        Hurt(gun, gun.GetHealth().GetMaxHealth() / 2);
        Step(30);
        Transform bar = World.First<HealthBar2>()!.Transform;
        Assert.Equal(1, bar.LocalScale.X);
        Step(300);
        Assert.InRange(bar.LocalScale.X, .5f, .9f);
        Hurt(gun, 1);
        Step(30);
        Assert.Equal(1, bar.LocalScale.X);
    }

    /// <summary>
    /// Moves a damaged defence step by step towards the lower edge of the objectives panel and
    /// checks that its bar never covers the panel.
    /// </summary>
    [Fact]
    public void The_headquarters_opens_in_sight_and_bars_stay_below_the_panels()
    {
        StartBattle("Camp_B05");
        Step(120);
        Unit headquarters = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.IsHQ());
        // Screen heights grow upwards, so Y is the lower edge of the panel and smaller values are
        // below it.
        Rect panel = ((RectTransform)World.Find("UnitHUD/Page/Objectives")!.Transform).ScreenRect;
        Assert.InRange(GetHeight(headquarters), 0, panel.Y);

        // The view does not reach far enough to bring those at the edge of the map there.
        Unit gun = BuildingUnit.GetAllOnScreen().Where(static unit => unit.GetBuildingData()!.m_Role == BuildingRole.Turret)
            .MinBy(unit => Vector3.Distance(unit.GetPosition(), headquarters.GetPosition()))!;
        Hurt(gun, gun.GetHealth().GetMaxHealth() / 2);
        // The distance of the gun from the panel's lower edge, in pixels. At 60 there is room for
        // the bar and it must be shown. Closer than that it may be hidden, but if shown it has to
        // fit between the gun and the panel, with one pixel of tolerance.
        foreach (int below in (int[])[10, 40, 50, 60])
        {
            TopDownCameraManager.Pan(gun.GetPosition(), new Vector2(panel.Center.X, panel.Y - below));
            Step(120);
            HealthBar2 bar = World.First<HealthBar2>()!;
            Assert.True(bar.IsShown || below < 60, $"{below}");
            if (bar.IsShown)
                Assert.InRange(((RectTransform)bar.Transform).ScreenRect.Top, GetHeight(gun), panel.Y + 1);
        }

        static float GetHeight(Unit building) => TopDownCameraManager.GetCamera()!.ToScreen(building.GetPosition()).Y;
    }

    /// <summary>Over the roof, it would hide those who fight there.</summary>
    [Fact]
    public void The_health_of_the_headquarters_is_below_the_clock_from_the_first_damage_to_the_fall()
    {
        // The headquarters have no overhead bar; their health is a part of the page that stays
        // inactive until the first damage.
        StartBattle();
        BattleTimer.Get()!.EndPreBattle();
        Step(30);
        var bar = (RectTransform)World.Find("UnitHUD/Page/Siege")!.Transform.Find("Bar")!;
        Assert.False(bar.Object.Active);
        Unit headquarters = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.IsHQ());
        Hurt(headquarters, headquarters.GetHealth().GetMaxHealth() / 4);
        Step(60);
        Assert.Null(World.First<HealthBar2>());
        // A quarter of the health is gone, so the fill shows .75.
        Assert.Equal(.75f, bar.Find("Trough/Health")!.Get<Image>()!.Amount, tolerance: .001f);
        // Checked at several widths, because clock and score move apart or together. The bar's top
        // must not be above the clock's lower edge, and its right end must lie between the clock
        // and the score.
        foreach (int width in (int[])[960, 1280, 1680])
        {
            Display.Resize(width, 720);
            Step(3);
            Rect clock = Find("Clock/Time"), score = Find("Objectives");
            Assert.InRange(bar.ScreenRect.Top, score.Y, clock.Y);
            Assert.InRange(bar.ScreenRect.Right, clock.Right, score.X);
        }

        Kill(headquarters);
        Step(90);
        Assert.False(bar.Object.ActiveInTree);

        static Rect Find(string path) => ((RectTransform)World.Find("UnitHUD/Page/" + path)!.Transform).ScreenRect;
    }

    /// <summary>
    /// The pointer is hidden while the headquarters are in plain view and appears once the camera
    /// has brought them behind the objectives panel.
    /// </summary>
    [Fact]
    public void The_headquarters_are_pointed_to_while_a_panel_covers_them()
    {
        StartBattle("Camp_B05");
        // A press on ground where no one can land starts the battle without deploying anybody.
        Click(FindPoint(canDrop: false));
        Assert.True(BattleTimer.IsBattleStarted());
        Unit headquarters = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.IsHQ());
        var pointer = (RectTransform)World.First<HeadquartersPointer>()!.Transform.Find("Badge")!;
        Step(60);
        Assert.False(pointer.Object.Active);

        Rect panel = ((RectTransform)World.Find("UnitHUD/Page/Objectives")!.Transform).ScreenRect;
        TopDownCameraManager.Pan(headquarters.GetPosition(), panel.Center);
        Step(120);
        Assert.True(pointer.Object.Active);
        // The badge must lie in the upper half, near what it points to, with its lower edge no
        // higher than that of the panel.
        Assert.InRange(pointer.ScreenRect.Y, Display.Height / 2, panel.Y + 1);
    }

    /// <summary>
    /// The blow alone shows no pointer to a squad in view. The camera then puts the unit a third of
    /// the window's height below the lower edge, and the pointer has to appear above the hand.
    /// </summary>
    [Fact]
    public void A_squad_that_is_struck_out_of_sight_is_pointed_to_until_it_is_seen()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Unit unit = Hero.GetUnits()[0];
        Hurt(unit, 1);
        Pan(new Vector2(Display.Width / 2, -Display.Height / 3));
        SquadPointer pointer = World.First<SquadPointer>()!;
        Assert.Equal(Hero, pointer.Card);
        Assert.InRange(((RectTransform)pointer.Transform).ScreenRect.Y, BarCover.HandTop, Display.Height / 2);

        Pan(new Vector2(Display.Width, Display.Height) / 2);
        Assert.Null(World.First<SquadPointer>());

        void Pan(Vector2 place)
        {
            TopDownCameraManager.Pan(unit.GetPosition(), place);
            Step(90);
        }
    }

    /// <summary>
    /// Covers when a sign appears, when it goes, and which further blows make it large again. The
    /// large sign is a call that lasts a moment; the small one stays as long as the squad is weak.
    /// </summary>
    [Fact]
    public void A_weak_squad_has_a_small_sign_until_it_is_healed_and_a_large_one_for_a_moment_whenever_it_gets_clearly_weaker()
    {
        StartBattle();
        // Without the defenders, health changes only through the hits of this test, so the shares
        // below stay predictable.
        KillDefenders();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        // The squad keeps about .3 of its health and gets no sign; the hero keeps about .2 and
        // does. The next blow of .1 brings the squad down to the hero's level.
        HurtAll(Squad, .7f);
        HurtAll(Hero, .8f);
        Step(10);
        AssertSigns([Hero]);
        HurtAll(Squad, .1f);
        Step(10);
        AssertSigns([Hero, Squad]);

        // A little health more doesn't make the marks flicker.
        Squad.GetUnits().ForEach(static unit => Heal(unit, unit.GetHealth().GetMaxHealth() * .08f));
        Step(10);
        AssertSigns([Hero, Squad]);
        Squad.GetUnits().ForEach(static unit => Heal(unit, unit.GetHealth().GetMaxHealth()));
        Step(10);
        AssertSigns([Hero]);

        // The hero starts with about .2 and goes to .18, .08, .07 and .03, so he survives all four
        // blows. Those that take more than half of what was left call again; those that take about
        // a tenth don't.
        foreach ((float blow, bool isWorse) in ((float, bool)[])[(.02f, false), (.1f, true), (.01f, false), (.04f, true)])
        {
            // Four seconds let the last call shrink to the small sign, so a large one afterwards
            // can only come from the new blow.
            Step(120);
            AssertSigns([], weak: [Hero]);
            HurtAll(Hero, blow);
            Step(10);
            AssertSigns(isWorse ? [Hero] : [], weak: isWorse ? [] : [Hero]);
        }

        // Checks the cards first: a squad in neither list must have no sign. Then it counts the
        // signs on the bars in the field, where each listed squad must have exactly one.
        void AssertSigns(UnitSpawningPanel[] callers, params UnitSpawningPanel[] weak)
        {
            Assert.All([Hero, Squad], card => Assert.Equal(
                callers.Contains(card) ? SquadDanger.Calling : weak.Contains(card) ? SquadDanger.Lasting : SquadDanger.None, FindSign(card)));
            SquadDanger[] bars = [.. World.All<HealthBar2>().Where(static bar => bar.IsShown).Select(static bar => ReadSign(bar.Transform.Find("Warning")!))];
            Assert.Equal((weak.Length, callers.Length),
                (bars.Count(static sign => sign == SquadDanger.Lasting), bars.Count(static sign => sign == SquadDanger.Calling)));
        }
    }

    /// <summary>
    /// Brings several squads to the same weakness at once. All must show a sign in each frame, but
    /// only one at a time may show the large one, until every squad has had its turn.
    /// </summary>
    [Fact]
    public void Squads_that_get_weak_at_once_all_have_signs_and_call_one_after_the_other()
    {
        StartBattle("Camp_B05");
        KillDefenders();
        Points.SetAP(100);
        // The comparison with false drops the hero and also panels without unit data, for which
        // the expression is null.
        UnitSpawningPanel[] squads = [.. m_Hud.GetPanels().OfType<UnitSpawningPanel>().Where(static card => card.GetUnitData()?.IsLeader() == false)];
        Assert.True(squads.Length > 1);
        Array.ForEach(squads, card => card.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true))));
        Step(60);

        // Armour takes a part of it.
        while (Array.Exists(squads, static card => card.HealthShare > .24f))
        {
            // Only squads above the limit are hit again, in small steps, so that none dies while
            // the others still lose health.
            Array.ForEach(Array.FindAll(squads, static card => card.HealthShare > .24f), static card => HurtAll(card, .05f));
            Step(1);
        }

        Step(4);
        HashSet<UnitSpawningPanel> called = [];
        // Looks at single frames, for at most 20 seconds. A coarser step could miss a call, or two
        // at the same time.
        for (int i = 0; i < 600 && called.Count < squads.Length; i++)
        {
            Step(1);

            // The headquarters still fire.
            Array.ForEach(Array.FindAll(squads, static card => card.HealthShare < .2f),
                static card => card.GetUnits().ForEach(static unit => Heal(unit, unit.GetHealth().GetMaxHealth() * .04f)));
            Assert.DoesNotContain(squads, static card => FindSign(card) == SquadDanger.None);
            UnitSpawningPanel[] callers = Array.FindAll(squads, static card => FindSign(card) == SquadDanger.Calling);
            // No call at all is allowed too, as there may be a pause between two squads.
            Assert.InRange(callers.Length, 0, 1);
            called.UnionWith(callers);
        }

        Assert.Equal(squads.Length, called.Count);
    }

    /// <summary>
    /// The hero's call gives way to the small sign when the squad falls, and returns by itself
    /// later without a new blow.
    /// </summary>
    [Fact]
    public void Nobody_calls_for_help_while_a_loss_is_announced()
    {
        StartBattle();
        KillDefenders();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        HurtAll(Hero, .8f);
        Step(10);
        Assert.Equal(SquadDanger.Calling, FindSign(Hero));

        Squad.GetUnits().ForEach(Kill);
        // After one second the loss still has the player's attention; three seconds later it is
        // the hero's turn again.
        Step(30);
        Assert.Equal(SquadDanger.Lasting, FindSign(Hero));
        Step(90);
        Assert.Equal(SquadDanger.Calling, FindSign(Hero));
    }

    /// <summary>
    /// Follows the notice frame by frame, since it moves and could leave its strip only for a
    /// moment. The narrow window leaves it the least room.
    /// </summary>
    [Theory]
    [InlineData(960)]
    [InlineData(1280)]
    public void The_news_of_a_loss_never_leaves_the_strip_between_the_panels(int width)
    {
        StartBattle();
        BattleTimer.Get()!.EndPreBattle();
        Display.Resize(width, 720);
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Rect strip = Find("Fallen"), clock = Find("Clock/Time");
        Hero.GetUnits().ForEach(Kill);
        Step(3);
        for (int i = 0; i < 60; i++)
        {
            Step(1);
            Rect notice = Find("Fallen/Plate");
            // The right end is limited by the strip or by the clock, whichever comes first. The
            // notice's width is taken off because X is its left edge.
            Assert.InRange(notice.X, strip.X - 1, MathF.Min(strip.Right, clock.X) - notice.Width + 1);
            // It may reach below the clock by at most a quarter of the clock's height. The minimum
            // width rules out a notice that fits only because it has collapsed.
            Assert.True(notice.Y > clock.Y - clock.Height / 4 && notice.Width > 100);
        }

        static Rect Find(string path) => ((RectTransform)World.Find("UnitHUD/Page/" + path)!.Transform).ScreenRect;
    }

    /// <summary>
    /// The squad is ordered back 3 frames after its loss. The notice must still be there 12 frames
    /// later, when the squad has landed, and be gone after another 15.
    /// </summary>
    [Fact]
    public void The_news_of_a_loss_can_be_read_but_goes_soon_once_the_squad_has_landed_again()
    {
        StartBattle();
        BattleTimer.Get()!.EndPreBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Squad.GetUnits().ForEach(Kill);
        Step(3);
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(12);
        Assert.True(Squad.IsSpawned());
        SceneObject notice = World.Find("UnitHUD/Page/Fallen/Plate")!;
        Assert.True(notice.ActiveInTree);

        Step(15);
        Assert.False(notice.ActiveInTree);
    }

    /// <summary>
    /// Winning has to clear both the warning on the bar and the outline of the hero.
    /// </summary>
    [Fact]
    public void All_danger_ends_with_the_battle()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Unit hero = Hero.GetUnits()[0];
        Hurt(hero, hero.GetHealth().GetMaxHealth() * .8f);
        // A minute is far longer than the test runs, so the outline can't have ended by itself
        // when it is checked.
        AlertOutline.Show(hero, seconds: 60);
        Step(10);
        Assert.Equal((1, UnitSelection.HighlightColor.Endangered), FindSigns());

        VictoryConditions.Get()!.CheatWin();
        Step(10);
        Assert.Equal((0, UnitSelection.HighlightColor.None), FindSigns());

        (int, UnitSelection.HighlightColor) FindSigns() =>
            (World.All<HealthBar2>().Count(static bar => bar.Transform.Find("Warning")!.Object.ActiveInTree), hero.Object.Get<UnitSelection>()!.Color);
    }

    /// <summary>
    /// The same loss of health is shown in two ways: the bar in the field keeps the colour of its
    /// side, while the one on the card warns.
    /// </summary>
    [Fact]
    public void A_squad_in_danger_keeps_a_blue_bar_on_the_field_while_that_on_its_card_turns_red()
    {
        StartBattle();
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Squad.GetUnits().ForEach(static unit => Hurt(unit, unit.GetHealth().GetMaxHealth() * .5f));
        Step(10);
        Squad.GetUnits().ForEach(static unit => Hurt(unit, unit.GetHealth().GetMaxHealth() * .3f));
        HealthBar2[] bars = [];

        // It flashes with each hit, and glows.
        for (int i = 0; i < 40; i++)
        {
            // The colour is checked in each frame, because a flash could turn the bar red for only
            // a few of them.
            Step(1);
            bars = [.. World.All<HealthBar2>().Where(static bar => bar.IsShown && bar.Owner?.GetTeam() == Team.Attacker)];
            Assert.All(bars, static bar => Assert.True(FindColor(bar.Transform, "Health") is var color && color.B > color.R));
        }

        // Assert.All accepts an empty list, so without this line the test would pass with no bar
        // in sight.
        Assert.NotEmpty(bars);
        Assert.True(FindColor(Squad.Transform, "Face/Health/Fill") is var card && card.R > card.B);

        static Color FindColor(Transform bar, string fill) => bar.Find(fill)!.Get<Image>()!.Color;
    }

    /// <summary>
    /// A healthy hero alone brings no call within two seconds. Once he has lost most of his health,
    /// the call must appear over the squad's card and the landing zone must remind too.
    /// </summary>
    [Fact]
    public void The_next_squad_is_called_for_while_the_last_one_is_nearly_lost_and_until_it_has_landed()
    {
        StartBattle();
        string call = LocUtil.Localize("Text_Battle_NextSquad");
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Assert.False(IsCalled());

        Hurt(Hero.GetUnits()[0], Hero.GetUnits()[0].GetHealth().GetMaxHealth() * .8f);
        Step(10);
        Assert.True(IsCalled());
        Rect place = ((RectTransform)World.First<DeployLabel>()!.Transform).ScreenRect;
        Assert.Equal(Centre(Squad).X, place.Center.X, tolerance: 1);
        Assert.True(DeployZoneManager.Get()!.IsReminding);

        // The hero is still weak here, so it is the second squad on the field that ends the call.
        Squad.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Assert.False(IsCalled());

        bool IsCalled() => Label.Object.ActiveInTree && Label.Value == call;
    }

    /// <summary>
    /// Nobody is hurt here: time alone has to bring the call.
    /// </summary>
    [Fact]
    public void The_next_squad_is_called_for_when_one_has_long_been_alone()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Assert.False(Label.Object.ActiveInTree);
        RunUntil(static () => Label.Object.ActiveInTree && Label.Value == LocUtil.Localize("Text_Battle_NextSquad"));
    }

    /// <summary>
    /// Each storage loses the same fifth, so the line must show .2 whatever the single storages
    /// hold.
    /// </summary>
    [Fact]
    public void The_objectives_count_from_the_first_damage_to_a_storage_with_add_ons()
    {
        StartBattle();
        foreach (Unit storage in BuildingUnit.GetAllOnScreen().Where(static unit => unit.GetData().m_Name.EndsWith("OilStor")))
            Hurt(storage, storage.GetHealth().GetMaxHealth() / 5);
        Step(5);

        Assert.Equal(.2f, World.Find("Objectives/Loot/Oil/Line/Fill")!.Get<Image>()!.Amount, tolerance: .001f);
        Assert.NotEqual("0%", World.Find("Objectives/Percent")!.Get<Text>()!.Value);
    }

    /// <summary>
    /// The loot is only for show. If it drew from the shared generator, the following numbers would
    /// shift, and a battle with the same seed would take another course.
    /// </summary>
    [Fact]
    public void Loot_flies_out_of_a_damaged_storage_without_using_the_random_numbers_of_the_battle()
    {
        StartBattle();
        Unit storage = BuildingUnit.GetAllOnScreen().First(static unit => unit.GetData().m_Name.EndsWith("OilStor"));
        ulong state = Rng.Shared.State;
        Hurt(storage, storage.GetHealth().GetMaxHealth() * .25f);
        Assert.Equal(state, Rng.Shared.State);

        Assert.Equal(3, World.All<UITranslateToAnimationHandler>().Count());
        Assert.StartsWith("+", World.Find("Objectives/Loot/Oil/Gain/Number")!.Get<Text>()!.Value);
    }

    /// <summary>
    /// With 99.7 percent destroyed, rounding would give 100. The display must stay at 99 as long as
    /// something stands, even with all three objectives complete.
    /// </summary>
    [Fact]
    public void A_base_with_a_little_left_is_not_shown_as_destroyed()
    {
        StartBattle();
        foreach (Unit building in BuildingUnit.GetAllOnScreen())
            Hurt(building, building.GetHealth().GetMaxHealth() * .997f);
        // Set by hand, because the headquarters keep a little health like the rest.
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.HQDestroyed);
        Step(5);
        Assert.Equal((3, "99%"), (BattleStats.ObjectivesCompleted, World.Find("Objectives/Percent")!.Get<Text>()!.Value));
    }

    /// <summary>
    /// Completes the first and the last objective but not the middle one. Stars that were simply
    /// filled from the left would light up the wrong slot.
    /// </summary>
    [Fact]
    public void A_star_lights_up_for_its_own_objective_whichever_comes_first()
    {
        var lit = new Sprite { Name = "Icon_Star", Texture = new Texture(1, 1) };
        // Added before the battle starts, so that the HUD can find it by name. The stars are then
        // compared with this very object.
        Sprites.Add(lit);
        StartBattle();
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.HQDestroyed);
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1);

        // It shows its name before it flies to its slot.
        Step(70);

        string[] stars = ["Bar/First", "Bar/Second", "Third"];
        Assert.Equal([true, false, true], stars.Select(star => World.Find("Objectives/" + star)!.Get<Image>()!.Sprite == lit));
    }

    /// <summary>
    /// Runs a whole battle without any landing and notes the size of the clock for each text it
    /// shows.
    /// </summary>
    [Fact]
    public void The_clock_starts_with_the_first_press_and_ends_at_zero()
    {
        StartBattle();
        Assert.False(BattleTimer.IsBattleStarted());
        Click(FindPoint(canDrop: false));
        Assert.True(BattleTimer.IsBattleStarted());

        Text clock = World.Find("UnitHUD/Page/Clock/Time/Number")!.Get<Text>()!;
        var shown = new Dictionary<string, float>();
        float normal = clock.Size;
        while (!BattleTimer.IsBattleDone())
        {
            Host.Step(.1);
            // Several steps show the same text; the last size wins. Steps of a tenth of a second
            // make sure that no second is left out.
            shown[clock.Value] = clock.Size / normal;
        }

        // Three minutes give 180 readings, and zero is one more.
        Assert.Equal(181, shown.Count);
        string[] readings = ["3m 0s", "1m 1s", "60s", "30s", "29s", "11s", "10", "0"];
        // The text keeps its size down to 30 seconds, is half as large again from 29 to 11 and
        // three times as large from 10 on.
        Assert.Equal([1, 1, 1, 1, 1.5f, 1.5f, 3, 3], readings.Select(text => shown[text]));
        Step(1);
        Assert.Equal(TimeSpan.FromMinutes(3), BattleStats.BattleDuration);
    }

    /// <summary>
    /// Adds the conditions one by one: without the hero the spell counts as on cooldown, with him
    /// but without a target it still refuses, and with both it starts. The two runs differ in
    /// whether an animation event causes the start.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_leader_spell_needs_its_hero_and_targets_and_starts_once(bool hasCastAction)
    {
        StartBattle();
        var spell = World.Create("Spell").Add<EndlessLeaderSpell>();
        spell.Register(1, Team.Attacker, SpellDB.Get(NameId.Of("Sp_Gen_Flare01"))!);
        Assert.True(spell.OnCooldown());
        Assert.False(spell.BeginSpell());

        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        Step(60);
        Unit hero = UnitManager.Get()!.GetLeader()!;
        Assert.False(spell.BeginSpell());
        if (hasCastAction)
            spell.TeachCastAction(hero);
        spell.InReach.Add(hero);
        Assert.True(spell.BeginSpell());
        Step(10);
        // Exactly one entry: a cast action must not lead to a second start after the immediate
        // one, and its event must be the cause when there is one.
        Assert.Equal([hasCastAction], spell.Starts);
        Assert.True(spell.IsActive());

        Kill(hero);
        Step(1);
        Assert.False(spell.IsActive());
    }

    /// <summary>
    /// The first two clicks are only 4 frames apart and must count as one press. The click on the
    /// ground takes that press back, so the third click on the button asks again and only the
    /// fourth ends the battle.
    /// </summary>
    [Fact]
    public void Retreating_takes_a_second_press_that_is_not_a_double_click()
    {
        StartBattle();
        Vector2 button = Centre(World.Find("UnitHUD/Page/Retreat")!.Transform);
        Click(button);
        Click(button);
        Step(30);
        Click(FindPoint(canDrop: true));
        Step(30);
        Click(button);
        Step(30);
        Assert.Equal(BattleEnding.None, VictoryConditions.Get()!.Ending);

        Click(button);
        Assert.Equal(BattleEnding.Retreat, VictoryConditions.Get()!.Ending);
    }

    /// <summary>The widest view can't show all of a large base. "bench/Battle -- views" checks all battles.</summary>
    [Theory]
    [InlineData("Camp_S03", 1)]
    [InlineData("Camp_B18", .7f)]
    public void A_battle_opens_with_the_base_and_landing_ground_between_the_panels(string camp, float share)
    {
        StartBattle(camp);
        // Lets the opening movement of the camera come to rest before the view is measured.
        Step(200);
        Assert.InRange(OpeningView.GetShareOfBuildings(), share, 1);
        Assert.InRange(OpeningView.CountLandingGround(), OpeningView.ENOUGH_GROUND, int.MaxValue);
    }

    /// <summary>
    /// Measures the hand at three widths and then has the texts of the HUD and of the rewards page
    /// checked.
    /// </summary>
    [Fact]
    public void A_full_hand_and_all_texts_fit_in_every_language_and_window()
    {
        StartBattle("Camp_B20");
        Click(Centre(World.Find("UnitHUD/Page/Retreat")!.Transform));
        Step(30);
        foreach (int width in (int[])[960, 1280, 1680])
        {
            Display.Resize(width, 720);
            Step(3);
            Rect hand = ScreenRect("Hand/Cards");
            Rect points = ScreenRect("Hand/Cards/Points/Counter");
            // The counter has to fit between the retreat button and the first card. Its own width
            // is taken off, because X is its left edge.
            Assert.InRange(points.X, ScreenRect("Retreat").Right, hand.X - points.Width);
            Assert.InRange(hand.Right, 0, ScreenRect("Tools").X);
        }

        AssertTextsFit(m_Hud);
        // The rewards page exists only after the battle has ended, and its buttons are the sign
        // that it is complete.
        VictoryConditions.Get()!.CheatWin();
        RunUntil(static () => World.Find("BattleRewards/Buttons")?.ActiveInTree == true);
        AssertTextsFit(World.First<Game.UI.BattleRewards>()!);

        static Rect ScreenRect(string path) => ((RectTransform)World.Find("UnitHUD/Page/" + path)!.Transform).ScreenRect;
    }

    /// <summary>
    /// Uses the narrow window, where the announcement has the least room beside the objectives, and
    /// the language is set before the HUD is built.
    /// </summary>
    [Fact]
    public void The_fall_of_the_headquarters_is_announced_between_the_panels()
    {
        LocUtil.SetLanguage("de");
        StartBattle();
        Display.Resize(960, 720);
        BattleTimer.Get()!.EndPreBattle();
        Step(3);
        Kill(BuildingUnit.GetAllOnScreen().First(static unit => unit.GetBuildingData()!.IsHQ()));
        // The announcement follows the explosion, not the death, so the test waits for that moment
        // instead of counting frames.
        RunUntil(static () => HeadquartersFall.Find() is { HasBlown: true });
        Step(20);
        var plate = (RectTransform)World.Find("BattlePlayerInfo/Time")!.Transform;
        Assert.Equal(LocUtil.Localize("Text_Battle_HeadquartersDown"), plate.Find("Number")!.Get<Text>()!.Value, ignoreCase: true);
        Assert.Equal(Display.Width / 2f, plate.ScreenRect.Center.X, tolerance: 1);
        Assert.InRange(plate.ScreenRect.Right, 0, ((RectTransform)World.Find("BattlePlayerInfo/Objectives")!.Transform).ScreenRect.X + 1);
    }

    /// <summary>
    /// Starts the popup twice, the second time while the first slide is still running. If it took
    /// its current place as home, it would come to rest too far to the left.
    /// </summary>
    [Fact]
    public void A_battle_cry_slides_in_with_its_speaker_and_returns_to_its_place_even_if_restarted()
    {
        StartBattle();
        Hero.ForceUse(BraskUtil.ScreenToGround(FindPoint(canDrop: true)));
        SceneObject cry = World.Copy(Resources.Load<Template>("Squad/SkillPortraitPopup")!, m_Hud.Transform);
        Step(2);
        var rect = (RectTransform)cry.Transform;
        // Measured before the first start, while the popup is still where the template puts it.
        Rect home = rect.ScreenRect;
        for (int start = 0; start < 2; start++)
        {
            Step(3);
            cry.Get<SkillPortraitPopup>()!.Populate(Hero.GetUnits()[0]);
        }
        Assert.Equal(SpriteLoader.GetImage(Hero.GetUnitData()!.GetCoreID()), cry.Transform.Find("Portrait")!.Get<Image>()!.Sprite);

        (int Frames, float ShareOutside, float Alpha)[] stages = [(0, 1, 1), (6, .5f, 1), (40, 0, 1), (20, 0, 0)];
        // The frames add up: the stages are checked 0, 6, 46 and 66 frames after the second start.
        // The share is the distance left of home in widths: 1 is fully outside, 0 is in place.
        foreach ((int frames, float shareOutside, float alpha) in stages)
        {
            Step(frames);
            Assert.Equal(shareOutside, (home.Center.X - rect.ScreenRect.Center.X) / home.Width, tolerance: .01f);
            Assert.Equal(alpha, cry.Get<Group>()!.Alpha);
        }
    }

    private static void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
            Host.Step(STEP);
    }

    private static void MoveTo(Vector2 point)
    {
        Input.Inject.Move(point);
        Step(2);
    }

    private static void Release()
    {
        Input.Inject.Release();
        Step(3);
    }

    private static void Click(Vector2 point)
    {
        Input.Inject.Click(point);
        Step(4);
    }

    /// <summary>
    /// The frames between the press and the movement let the HUD see the press on the card. If the
    /// pointer moved in the same frame, the press would count at the target. The button stays down
    /// until Release.
    /// </summary>
    private static void BeginDrag(APBasePanel card, Vector2 to)
    {
        Input.Inject.Move(Centre(card));
        Input.Inject.Press();
        Step(2);
        MoveTo(to);
    }

    /// <summary>
    /// Goes through the same hit handling as a blow in battle, so armour can lower the damage;
    /// tests that need an exact share of health have to allow for that.
    /// </summary>
    private static void Hurt(Unit unit, float damage) => HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(damage, heal: false)));

    private static void Heal(Unit unit, float health) => HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(health, heal: true)));

    /// <summary>
    /// Relies on no unit having more health than this, after armour.
    /// </summary>
    private static void Kill(Unit unit) => Hurt(unit, 100_000);

    private static void HurtAll(UnitSpawningPanel card, float share) =>
        card.GetUnits().ForEach(unit => Hurt(unit, unit.GetHealth().GetMaxHealth() * share));

    /// <summary>
    /// Both lists are copied into one array first, since deaths can change them during the loop.
    /// The headquarters are spared, as their fall would change the battle; they can still fire.
    /// Soldiers aren't buildings, so for them that test gives null and they are not spared.
    /// </summary>
    private static void KillDefenders()
    {
        foreach (Unit? unit in (Unit?[])[.. UnitManager.Get()!.GetAllBuildings(), .. UnitManager.Get()!.GetAllSoldiers()])
        {
            if (unit?.GetTeam() == Team.Defender && unit.GetData().CanAttack() && (unit as BuildingUnit)?.GetBuildingData()?.IsHQ() != true)
                Kill(unit);
        }
    }

    private static SquadDanger FindSign(UnitSpawningPanel card) => ReadSign(card.Transform.Find("Face/Danger")!);

    /// <summary>
    /// The size alone tells the two signs apart: below 1 it is the small, lasting one.
    /// </summary>
    private static SquadDanger ReadSign(Transform sign) =>
        !sign.Object.ActiveInTree ? SquadDanger.None : sign.LocalScale.X < 1 ? SquadDanger.Lasting : SquadDanger.Calling;

    private static Vector2 Centre(Component element) => ((RectTransform)element.Transform).ScreenRect.Center;

    /// <summary>
    /// The fixed seed makes a battle repeatable. With no spells named, null is passed rather than
    /// an empty list.
    /// </summary>
    private void StartBattle(string camp = "Camp_B01", params string[] spells)
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(new FightOptions { Row = camp, Seed = 1, Spells = spells.Length > 0 ? spells : null });
        RunUntil(() => fight.IsFighting, 120);
        m_Hud = World.First<UnitHUD>()!;
        Step(30);
        // Comes last, because points may change during the second of waiting.
        Points.SetAP(POINTS);
    }

    /// <summary>
    /// A pixel over land that the HUD doesn't cover. The opening view must offer both kinds. It is no pixel at a border, because the view moves
    /// slightly with the hand.
    /// </summary>
    private Vector2 FindPoint(bool canDrop) => (
        from x in Enumerable.Range(1, (Display.Width / 20) - 1)
        from y in Enumerable.Range(1, (Display.Height / 20) - 1)
        let pixel = new Vector2(x, y) * 20
        where !InterceptInputBehaviour.IgnoreInput(pixel)
            && Array.TrueForAll([pixel, pixel - new Vector2(20, 0), pixel + new Vector2(20, 0), pixel - new Vector2(0, 20)], near => IsLand(near, canDrop))
        orderby Vector2.Distance(pixel, new Vector2(Display.Width, Display.Height) / 2)
        select pixel).First();

    /// <summary>
    /// Both kinds of point must be over land, so water never serves as forbidden ground. The rules
    /// for landing are asked with the first squad's data, also when the hero is to land there.
    /// </summary>
    private bool IsLand(Vector2 pixel, bool canDrop) => BraskUtil.ScreenToGround(pixel) is var ground
        && Shore.GetElement(ground) == MovementElement.Land && DeployZoneManager.Get()!.CheckDropZone(ground, Squad.GetUnitData()!, out _) == canDrop;

    /// <summary>
    /// What must be true whenever no card is in hand: nothing selected, no dragged squad in the
    /// world, full speed, a free camera and no error in the log.
    /// </summary>
    private void AssertIdle()
    {
        Assert.Null(APBasePanel.GetSelectedPanel());
        Assert.Null(World.Find("Squad"));
        Assert.Equal(1, Time.Scale);
        Assert.False(TopDownCameraManager.IsLocked());
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    /// <summary>Kills all attackers at the moment at which units die in battle: after their update, and before that of spells.</summary>
    private sealed class Reaper : Behaviour
    {
        /// <summary>
        /// Has to stay between the order of units and that of spells; otherwise the deaths would
        /// come at another moment than the one the test is about.
        /// </summary>
        public override int Order => -499;

        public bool IsDue { get; set; }

        protected override void EachFrame()
        {
            if (!IsDue)
                return;
            // One order kills once. Units that land later live until the test sets it again.
            IsDue = false;
            UnitQuery attackers = UnitManager.GetQuery();
            attackers.SetTeam(Team.Attacker);
            // The result is copied first, because deaths can change what the query finds.
            Array.ForEach([.. attackers.Query()], Kill);
        }
    }

    /// <summary>
    /// A leader spell whose targets the test chooses and which lasts until its leader is dead, so
    /// that its end can be caused on purpose.
    /// </summary>
    private sealed class EndlessLeaderSpell : LeaderSpell
    {
        public List<Unit> InReach { get; } = [];

        /// <summary>For each start, whether the animation event caused it.</summary>
        public List<bool> Starts { get; } = [];

        public override List<Unit> GetTargets(Vector3 position) => InReach;

        /// <summary>
        /// Has to be called before the spell begins. The field is private and found by its name, so
        /// renaming it breaks this only at run time, with a null reference.
        /// </summary>
        public void TeachCastAction(Unit hero)
        {
            var action = new LeaderAction2();
            action.SetAllowed(false);
            typeof(LeaderSpell).GetField("m_LeaderAction", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(this, action);
            hero.PushAction(hero.GetTunableHandle().Instantiate(action));
        }

        /// <summary>
        /// The leader is looked at only once the base class considers the spell done.
        /// </summary>
        protected override bool IsSpellDone() => base.IsSpellDone() && Leader!.GetHealth().IsDead();

        /// <summary>
        /// Only notes the start and has no other effect, so the number of entries is the number of
        /// starts.
        /// </summary>
        protected override void OnStartLeaderSpell(bool animationFinished) => Starts.Add(animationFinished);
    }
}
