using System.Reflection;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The whole game with its real content, from startup to the player's base.</summary>
public abstract class WholeGameTest : OnlineTest
{
    private static readonly MethodInfo s_WhenAway = typeof(Behaviour).GetMethod("WhenAway", BindingFlags.Instance | BindingFlags.NonPublic)!;
    private static readonly SheetPack s_Sheets = new(Path.Combine(Resources.Folder, "sheets"));

    protected override ISheetSource Sheets => s_Sheets;

    protected override string ContentFolder => Path.Combine(Resources.Folder, "bundles");

    protected static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    protected static PlayerBaseConstructionManager Construction => PlayerBaseConstructionManager.Instance!;

    protected static long Oil => CurrencyManager.Instance.GetAmountOf(CurrencyType.Oil);

    /// <summary>Checks every visible text of a screen, and all that its place may show instead, in every language.</summary>
    protected static void AssertTextsFit(Screen screen)
    {
        List<Text> texts = screen.Object.GetAllBelow<Text>();
        Assert.DoesNotContain(texts, static text => text.IsClipped() || text.Value.Contains("Text_"));
        List<string> faults = TextAudit.FindCut(texts);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Whether the login calendar and the name entry open by themselves, as they do for players.</summary>
    protected virtual bool ShowsPrompts => false;

    protected void EnterBase()
    {
        EntryPrompts.Enabled = ShowsPrompts;
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        GameWorld.RegisterMaterials();
        Scenes.Load("Bootstrap");
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        // The story of the first installation blocks all taps until it is dismissed.
        World.First<InstallScreen>()?.ButtonDestroy();
        RunUntil(static () => World.First<LoadingScreen>()!.Transform.ChildCount == 1);

        // The first requests are still under way, and their responses could hide what a test does next.
        WaitForServer();
    }

    /// <summary>Advances the clocks to an hour after the event's next start.</summary>
    protected void PassToEvent(string eventID)
    {
        DBManager.Tables.Calendar.MoveOn(Clock.Utc);
        TimeSpan toStart = EventDataDB.Get(eventID)!.StartDateTime - Clock.Utc;
        Pass(toStart + TimeSpan.FromHours(1) + TimeSpan.FromDays(toStart < TimeSpan.Zero ? 14 : 0));
    }

    /// <summary>The computer sleeps with the game open: no frames run, and only the return is noticed.</summary>
    /// <param name="time">How long it sleeps.</param>
    /// <param name="isEarlyInFrame">Whether it falls asleep before the components have had their turn.</param>
    protected void ComeBackAfter(TimeSpan time, bool isEarlyInFrame = false)
    {
        Pass(time);
        if (isEarlyInFrame)
            Host.Step(1 / 60.0);
        s_WhenAway.Invoke(GameClientRPC.Instance, [false]);
    }

    /// <summary>Passes time like a player who stays online: a request follows.</summary>
    protected void PassOnline(TimeSpan time)
    {
        Pass(time);
        ServerInterface.GetEventProgress(null);
        WaitForServer();
    }

    /// <summary>Returns the points that the client has counted on a track.</summary>
    protected long AssertServerAgrees(string trackID)
    {
        WaitForServer();
        ProgressionComponent track = ProgressionComponentDB.Get(trackID)!;
        long shown = track.GetProgressValue();
        EventProgressionManager.Instance!.GetEventProgress(null);
        WaitForServer();
        Assert.Equal(track.GetProgressValue(), shown);
        return shown;
    }

    protected void Give(string what, int amount)
    {
        ServerInterface.GiveCard(what, amount, 1);
        WaitForServer();
    }

    protected void EnterBaseAgain()
    {
        WaitForServer();
        RestartGame();
        EnterBase();
    }

    protected void Tap(Vector3 place)
    {
        Click(place);
        Idle();
    }

    protected void Click(Vector3 place)
    {
        Vector3 point = BraskUtil.GetMainCamera()!.ToScreen(place);
        Input.Inject.Click(new Vector2(point.X, point.Y));
        RunUntil(static () => !Input.Inject.IsBusy);
    }

    protected static Vector2 CenterOf(string path) =>
        ((RectTransform?)World.Find(path)?.Transform)?.ScreenRect.Center ?? throw new ArgumentException($"{path} is not shown");

    /// <summary>Clicks an element, or with "from>to" holds one and drags it onto another; then waits for the server.</summary>
    protected void Do(string action)
    {
        Vector2[] points = Array.ConvertAll(action.Split('>'), CenterOf);
        Input.Inject.Move(points[0]);
        Input.Inject.Press();
        if (points.Length > 1)
            Idle(PreBattleManager.DRAG_PRESS_TIME + .2);
        Input.Inject.Move(points[^1]);
        Input.Inject.Release();
        Idle(.5);
        WaitForServer();
    }

    protected void Type(string field, string text)
    {
        Do(field);
        Input.Inject.Type(text);
        RunUntil(static () => !Input.Inject.IsBusy);
    }

    protected void SkipConversation()
    {
        RunUntil(static () =>
        {
            if (TutorialHUD.Get() is not { } hud || hud.IsConvoDone())
                return true;
            hud.ButtonNext();
            return false;
        });
        Idle();
    }

    /// <summary>Idles for a span of game time, however slow this machine is.</summary>
    protected void Idle(double seconds = 1)
    {
        double end = Time.RealNow + seconds;
        RunUntil(() => Time.RealNow > end);
    }

    protected PlayerBuilding Place(string name)
    {
        Assert.True(Construction.ConstructBuilding(NameId.Of(name + "01")));
        RunUntil(() => PlayerBaseMoveManager.Instance!.SelectedBuilding?.GetUnit() != null);
        PlayerBuilding building = PlayerBaseMoveManager.Instance!.SelectedBuilding!;
        Construction.ConfirmConstruction();
        PlayerBaseMoveManager.Instance!.ConfirmBuildingPlacement();
        PlayerBaseMoveManager.Instance!.ClearBuildingSelection();
        RunUntil(() => building.HasServerID);
        return building;
    }

    protected void Finish(PlayerBuilding building)
    {
        Pass(TimeSpan.FromMinutes(building.GetData().m_BuildTime) + TimeSpan.FromSeconds(2));
        RunPastLevelUpsUntil(building.IsCompleted);
        WaitForServer();
    }

    /// <summary>Construction and queued screens wait while a new level or its crate is shown.</summary>
    protected void RunPastLevelUpsUntil(Func<bool> test) => RunUntil(
        () =>
        {
            DismissLevelUp();
            return test();
        });

    private static void DismissLevelUp()
    {
        if (ScreenManager.Get().IsScreenOpen(ScreenType.PlayerProgression))
        {
            PlayerProgressionPopup celebration = PlayerProgressionPopup.Get()!;
            if (celebration.TierUpPopup!.Object.Active)
                celebration.TierUpPopup.OnClose();
            else
                celebration.LevelUpPopup!.OnClose();
        }

        SkipCrate();
    }

    /// <summary>Takes the next step through a crate's drop and reveal, if one is running.</summary>
    protected static void SkipCrate()
    {
        if (!CargoManager.IsCargoSequenceActive)
            return;
        if (CargoManager.Instance!.RewardCanvas is { FinalPanel.Active: true } reveal && reveal.IsOpen())
            reveal.OnExitClicked();
        else if (!Input.Inject.IsBusy)
            Input.Inject.Press(Key.Escape);
    }
}
