/*
 * Follows the shortcuts of GoToDB and checks that they end where their table row says. A test
 * calls GoToManager with a shortcut and the id of the task or tip behind it, waits for changes of
 * mode and sits out any conversation. Arrive then does the click that the guidance asks for and
 * judges the place by the row's ChunkType. The tests also watch TutorialInputBlocker, whose Hole
 * is set while the guidance points at something.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The shortcuts of missions, achievements and tips.</summary>
public sealed class GoToTests : WholeGameTest
{
    [Theory]
    [InlineData(Faction.Brask)]
    [InlineData(Faction.Skarn)]
    public void Every_shortcut_arrives_and_gives_the_input_back(Faction faction)
    {
        EnterBase();
        if (faction == Faction.Skarn)
        {
            // This changes the player on the server, so the base is entered again to let the
            // client take over the new side.
            ChangePlayer(static player => player.Faction = Faction.Skarn);
            EnterBaseAgain();
        }

        foreach (GoToData row in GoToDB.GetValues())
        {
            // The first tip that uses this shortcut, or an empty id if there is none.
            string tip = TipsDB.GetValues().Find(tip => tip.GoToID == row.ID)?.ID ?? "";
            GoToManager.Instance.GoTo(row.ID, tip);
            RunUntil(static () => !GameFlowManager.IsChangingModes());
            Idle();
            // Without a HUD the comparison is null == false, which is false, so nobody is talking.
            bool isTalking = TutorialHUD.Get()?.IsConvoDone() == false;
            Assert.True(isTalking == row.ChunkType.ToString().EndsWith("_Convo", StringComparison.Ordinal), row.ID);
            SkipConversation();
            Idle(2);

            Assert.True(Arrive(row, faction), row.ID);
            Assert.False(TutorialChunkPlayer.IsPlaying() || InterceptInputBehaviour.IsTutorial, row.ID);
            // A screen or a selection left over from this row could make the next one seem to have
            // arrived.
            ScreenManager.Get().ClearStack();
            PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
            Idle();
        }

        Assert.True(TipsManager.Get()!.GetAchievableProgress("Tip_LookAtAlliances")!.IsComplete);
        Assert.DoesNotContain(Lines, static line => line.Kind >= LogKind.Error);
    }

    [Fact]
    public void Guidance_that_a_change_of_mode_cuts_off_does_not_block_the_next()
    {
        EnterBase();
        GoToManager.Instance.GoTo("GoTo_Home", "Tip_TutorialStep");
        Idle();
        Assert.True(TutorialChunkPlayer.IsPlaying());

        // The player is in the base already: entering the same mode anew is enough to cut the
        // guidance off.
        GameFlowManager.SetGameMode(GameMode.Base);
        RunUntil(static () => !GameFlowManager.IsChangingModes());
        Idle();
        Assert.False(TutorialChunkPlayer.IsPlaying());

        GoToManager.Instance.GoTo("GoTo_Crates", "");
        Idle();
        Assert.True(ScreenManager.Get().IsScreenOpen(ScreenType.CargoMenu));
    }

    [Fact]
    public void Guidance_begins_when_the_story_of_its_place_has_been_told()
    {
        PveMapData camp = PveMapDB.GetValues().First(static map => map.m_BaseDialogueCoreID.Length > 0 && map.m_Faction == Faction.Skarn);
        EnterBase();
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        // The key makes the camp's story in the base due. It is given on the world map, so that
        // the story begins when the shortcut enters the base and not earlier.
        PlayerWallet.Get()!.AddKey(camp.m_RequiredCompleteID);

        GoToManager.Instance.GoTo("GoTo_HQ", "");
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        Idle(2);
        Assert.False(TutorialHUD.Get()!.IsConvoDone());
        // While the story is being told, the guidance must not point at anything yet.
        Assert.Null(TutorialInputBlocker.Get()!.Hole);
        SkipConversation();
        Idle(2);
        Assert.NotNull(TutorialInputBlocker.Get()!.Hole);
        Assert.True(Arrive(GoToDB.Get("GoTo_HQ")!, Faction.Brask));
    }

    [Fact]
    public void Guidance_points_at_a_building_site_and_at_what_is_built_there()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        GoToManager.Instance.GoTo("GoTo_Turret", "");
        Idle();
        Assert.NotNull(TutorialInputBlocker.Get()!.Hole);
        Finish(turret);
        Idle(2);
        // Finishing the building must not lose the guidance, which began at the building site.
        Assert.NotNull(TutorialInputBlocker.Get()!.Hole);
        Assert.True(Arrive(GoToDB.Get("GoTo_Turret")!, Faction.Brask));
    }

    [Fact]
    public void Tasks_lead_to_an_area_where_they_can_be_done()
    {
        EnterBase();
        ChangePlayer(static player => player.AddBuilding(BuildingDB.Get(NameId.Of("BBuild_Radar05"))!, 20, 20, 0));
        GameFlowManager.SetGameMode(GameMode.WorldMap);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.WorldMap && !GameFlowManager.IsChangingModes());
        // The format turns 1 into Camp_B01. With camps 1 to 6 completed, camp 7 is the next new
        // one.
        foreach (int camp in (int[])[1, 2, 3, 4, 5, 6])
            PlayerWallet.Get()!.AddKey(PveMapDB.Get($"Camp_B{camp:00}")!.m_CompleteID);

        // A null camp means that the selected area holds no camp. Mission_OpenArea has to stay
        // last, because the check after the loop reads the selection it leaves.
        foreach ((AchievableData task, string? camp) in ((AchievableData, string?)[])[
                     (MissionDB.Get("Mission_WinAny")!, "Camp_B01"),
                     (MissionDB.Get("Mission_Boats")!, "Camp_B06"),
                     (AchievementDB.Get("Ach_IslandHopper02")!, "Camp_B07"),
                     (MissionDB.Get("Mission_OpenArea")!, null)])
        {
            GoToManager.Instance.GoTo(task.GoToID, task.ID);
            Idle(2);
            Assert.Equal(camp, (WorldMapManager.Get()!.SelectedArea!.Node.Item as WorldMapCampNode)?.OpponentID);
        }

        IEnumerable<WorldArea> forSale = WorldMapManager.Get()!.GetAreas().Where(static area => area.Data.CanBeBought(radarLevel: 4));
        Assert.Same(forSale.MinBy(static area => area.Data.m_AreaUnlockCost), WorldMapManager.Get()!.SelectedArea);

        // No opponent is available here, so the shortcut has to explain itself with a toast.
        GoToManager.Instance.GoTo("GoTo_Players", "Mission_WinPlayers");
        string explanation = LocUtil.Localize("Text_Map_NoPlayer");
        RunUntil(() => World.First<ToastScreen>()?.Object.GetAllBelow<Text>().Any(toast => toast.Value == explanation) == true);
    }

    /// <summary>Clicks where the guidance points, if it does; true if the player is then at the shortcut's place.</summary>
    private bool Arrive(GoToData row, Faction faction)
    {
        // Arg1 and Arg2 change their meaning with the type: a screen, a building for either side,
        // a game mode or a kind of map node. A screen or mode name that its enum lacks throws.
        switch (row.ChunkType)
        {
            case GoToChunkType.Screen or GoToChunkType.Screen_Convo:
                return ScreenManager.Get().IsScreenOpen(Enum.Parse<ScreenType>(row.Arg1));
            case GoToChunkType.Building or GoToChunkType.Building_Convo:
                string name = faction == Faction.Skarn ? row.Arg2 : row.Arg1;
                // A building that the player does not own cannot be pointed at, so the store is
                // the right place instead.
                if (Buildings.Find(building => building.GetData().m_Name == name) is not { } target)
                    return ScreenManager.Get().IsScreenOpen(ScreenType.Store);
                // The tap must get through the input blocker and select this very building.
                Tap(target.GetUnit()!.GetCenter());
                return PlayerBaseMoveManager.Instance!.SelectedBuilding == target;
            case GoToChunkType.Scene_Convo:
                return GameFlowManager.GetMode() == Enum.Parse<GameMode>(row.Arg1);
            default:
                // Rows that do not name a campaign are content with the world map itself.
                bool expectsCamp = row.Arg1 == "Campaign" || row.Arg2 == "Campaign";
                return WorldMapManager.Get() is { } map && (!expectsCamp || map.SelectedArea?.Node.Item is WorldMapCampNode);
        }
    }
}
