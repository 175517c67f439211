using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The battle HUD in the first camp, played with injected pointer input.</summary>
public sealed class BattleHudTests : WholeGameTest
{
    private const double STEP = 1 / 30.0;
    private const int POINTS = 6;

    private UnitHUD m_Hud = null!;

    private static ActionPoints Points => ActionPoints.Get()!;

    private static Text Label => World.First<DeployLabel>(inactive: true)!.Object.GetBelow<Text>(inactive: true)!;

    private UnitSpawningPanel Hero => (UnitSpawningPanel)m_Hud.GetPanels()[0]!;

    private UnitSpawningPanel Squad => (UnitSpawningPanel)m_Hud.GetPanels()[1]!;

    [Fact]
    public void A_cancelled_drag_spends_nothing_and_restores_time_and_camera()
    {
        StartBattle();
        (string Name, Action Cancel, string? Notice)[] cases =
        [
            ("forbidden ground", () => MoveTo(OnScreen(Headquarters())), "Text_Battle_NotHere"),
            ("back onto the card", () => MoveTo(Centre(Squad)), null),
            ("too dear", () => Points.SetAP(0), "Text_Battle_TooDear"),
            ("outside the window", () => MoveTo(LandingPoint() with { X = -1 }), null),
        ];
        foreach ((string name, Action cancel, string? notice) in cases)
        {
            Points.SetAP(POINTS);
            Step(60);
            BeginDrag(Squad, LandingPoint());
            Assert.Equal(.1f, Time.Scale, tolerance: .001f);
            Assert.NotNull(World.Find("Squad"));

            cancel();
            Step(2);
            float before = Points.GetRawActionPoints();
            Release();

            Assert.False(Squad.IsSpawned(), name);
            Assert.True(Points.GetRawActionPoints() >= before, name);
            Assert.Equal(notice == null ? null : LocUtil.Localize(notice), Label.IsRunning ? Label.Value : null);
            AssertIdle();
        }
    }

    [Fact]
    public void Cards_deploy_by_drag_and_by_two_clicks_also_across_a_resize()
    {
        StartBattle();
        Click(Centre(Squad));
        Click(Centre(Hero));
        Assert.False(Squad.IsSelected());
        Assert.Equal(.1f, Time.Scale, tolerance: .001f);
        Click(LandingPoint());
        Assert.True(Hero.IsSpawned());
        AssertIdle();

        BeginDrag(Squad, LandingPoint());
        Display.Resize(960, 720);
        Step(2);
        MoveTo(LandingPoint());
        Release();

        Assert.Equal(2, m_Hud.SpawnedUnitCount());
        Assert.Equal(POINTS - Hero.GetUnitData()!.m_CostAP - Squad.GetUnitData()!.m_CostAP, Points.GetActionPoints());
        AssertIdle();
    }

    [Fact]
    public void A_squad_card_follows_its_squad_until_it_is_wiped_out()
    {
        StartBattle();
        Hero.ForceUse(LandingSite());
        Squad.ForceUse(LandingSite());
        Step(4);
        var flareCard = (SpellCardPanel)m_Hud.GetCard(1, isSpell: false, isLeaderSpell: false)!;
        Unit[] units = [.. Squad.GetUnits()];

        Kill(units[0]);
        World.Destroy(units[0].Object);
        Step(2);
        Assert.False(Squad.CanDo());
        Assert.Equal(units[1..].Select(static unit => unit.GetID()), ((FlareSpell)flareCard.GetSpell()!).m_UnitInstanceIDs);
        Assert.Equal(BraskUtil.PercentToBarFill(1 - (1f / units.Length)), Squad.Transform.Find("Face/Health/Fill")!.Get<Image>()!.Amount, tolerance: .001f);

        Click(Centre(flareCard));
        Assert.True(flareCard.IsSelected());
        Points.SetAP(POINTS);
        Array.ForEach(units[1..], Kill);
        Step(4);
        Assert.False(flareCard.IsRunning);
        Assert.True(Squad.CanDo());
        Assert.Equal([Squad.GetUnitData()!.GetID()], BattleStats.GetKilledUnitIDs());
        AssertIdle();
    }

    [Fact]
    public void Retreating_takes_a_second_press_that_is_not_a_double_click()
    {
        StartBattle();
        Vector2 button = Centre(World.Find("UnitHUD/Page/Retreat")!.Transform);
        Click(button);
        Click(button);
        Step(30);
        Click(LandingPoint());
        Step(30);
        Click(button);
        Step(30);
        Assert.Equal(BattleEnding.None, VictoryConditions.Get()!.Ending);

        Click(button);
        Assert.Equal(BattleEnding.Retreat, VictoryConditions.Get()!.Ending);
    }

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
            Assert.InRange(hand.X, ScreenRect("Retreat").Right, ScreenRect("Points").X - hand.Width);
        }

        AssertTextsFit(m_Hud);
        VictoryConditions.Get()!.CheatWin();
        RunUntil(static () => World.Find("BattleRewards/Buttons")?.ActiveInTree == true);
        AssertTextsFit(World.First<Game.UI.BattleRewards>()!);

        static Rect ScreenRect(string path) => ((RectTransform)World.Find("UnitHUD/Page/" + path)!.Transform).ScreenRect;
    }

    private static void AssertTextsFit(Screen screen)
    {
        const float SMALLEST_FONT = .82f;
        foreach (string language in LocUtil.GetLanguageCodes())
        {
            LocUtil.SetLanguage(language);
            Step(3);
            foreach (Text text in screen.Object.GetAllBelow<Text>())
            {
                Vector2 room = text.Rect.Size + Vector2.One;
                bool fits = text.Wrap ? text.PreferredHeight <= room.Y : text.PreferredWidth * (text.Fit ? SMALLEST_FONT : 1) <= room.X;
                Assert.True(fits && !text.Value.Contains("Text_"), $"{language}: {text.Object.Path} shows \"{text.Value}\"");
            }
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

    private static void BeginDrag(APBasePanel card, Vector2 to)
    {
        Input.Inject.Move(Centre(card));
        Input.Inject.Press();
        Step(2);
        MoveTo(to);
    }

    private static void Kill(Unit unit) => HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(100_000, heal: false)));

    private static Vector2 Centre(Component element) => ((RectTransform)element.Transform).ScreenRect.Center;

    private static Vector2 OnScreen(Vector3 point) => BraskUtil.GetMainCamera()!.ToScreen(point).AsVector2();

    private static Vector3 Headquarters() =>
        World.All<ObjectiveBehaviour>().First(static part => part.GetObjective() == VictoryConditions.Objective.HQ).Transform.Position;

    private void StartBattle(string camp = "Camp_B01")
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(new FightOptions { Row = camp, Seed = 1 });
        RunUntil(() => fight.IsFighting, 120);
        m_Hud = World.First<UnitHUD>()!;
        Step(30);
        Points.SetAP(POINTS);
    }

    /// <summary>The deployable tile nearest to the middle of the window.</summary>
    private static Vector3 LandingSite()
    {
        const int RADIUS = 40;
        var middle = new Vector2(Display.Width, Display.Height) / 2;
        IEnumerable<int> range = Enumerable.Range(-RADIUS, 2 * RADIUS);
        return range.SelectMany(x => range.Select(z => new Vector3(x, 0, z)))
            .OrderBy(point => Vector2.Distance(OnScreen(point), middle))
            .First(point => DeployZoneManager.Get()!.CheckRect(point - Vector3.One, 2, MovementElement.Land, freeDeploy: false));
    }

    private static Vector2 LandingPoint() => OnScreen(LandingSite());

    private void AssertIdle()
    {
        Assert.Null(APBasePanel.GetSelectedPanel());
        Assert.Null(World.Find("Squad"));
        Assert.Equal(1, Time.Scale);
        Assert.False(TopDownCameraManager.IsLocked());
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }
}
