/*
 * Drives the whole game through the player's profile and what surrounds it: name entry, experience
 * bar, settings, account recovery, other players' profiles and the way back from them. Tests
 * usually enter the base, act through buttons or screen methods, wait for the server and for
 * animations, and then read the texts and flags on screen. Where a special state is needed, the
 * player is changed on the server and the game restarted so that it loads the change. The account
 * tests imitate several devices with StartOn, while the server and its accounts stay the same. The
 * helpers at the end hold the waits that these steps depend on.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class ProfileTests : WholeGameTest
{
    /// <summary>
    /// Set anew after each StartOn that needs it; without that call the device signs in with the
    /// identity of the first one.
    /// </summary>
    private const string OTHER_IDENTITY = "guest";

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private static PlayerNameEntryPanel NameEntry => PlayerNameEntryPanel.Get()!;

    /// <summary>
    /// Looked up on each use, because a restart replaces the screens and a kept reference would
    /// point to the old game.
    /// </summary>
    private static PlayerProfileScreen Profile => ScreenManager.Get().GetScreen<PlayerProfileScreen>(ScreenType.PlayerProfileWithSettings)!;

    [Fact]
    public async Task Names_are_refused_with_their_reason_or_shown_literally()
    {
        using var other = new ScriptedPlayer(Server.Address, KEY);
        await other.Login();
        await other.Send(Routes.USER_SET_USERNAME, new { newName = "Captain Rook" });
        EnterBase();
        (string Name, string? Error)[] cases =
        [
            ("", PlayerNameEntryPanel.ERROR_STANDARD),
            ("Sixteen Letterss", PlayerNameEntryPanel.ERROR_STANDARD),
            ("<b>{0}</b>", PlayerNameEntryPanel.ERROR_STANDARD),
            ("user 12", PlayerNameEntryPanel.ERROR_BANNED),
            ("captain rook", PlayerNameEntryPanel.ERROR_TAKEN),
            ("灯台の番人", null),
            ("[b] Bo", null),
            ("Keeper", null),
        ];
        // The cases share one player, so each starts with the name the last accepted one left. An
        // empty name and one of 16 characters get the standard error, and "captain rook" counts as
        // taken although the other player wrote it with capitals. "[b] Bo" looks like markup but
        // must be shown as typed.
        foreach ((string name, string? error) in cases)
        {
            string before = Wallet.GetPlayerName();
            PlayerInfo.ButtonNameChange();
            NameEntry.InputField!.Value = name;
            NameEntry.OnClickAccept();
            NameEntry.OnClickAccept();
            WaitForServer();
            Assert.Equal(error == null ? name : before, PlayerInfoScreen.Get()!.PlayerInfo!.PlayerName!.Value);
            // A closed panel counts as null, so an accepted name must have closed it, and a
            // refused one must have left it open with the right reason.
            Assert.Equal(error == null ? null : LocUtil.Localize(error), NameEntry.IsOpen() ? NameEntry.ErrorText!.Value : null);
            // Closing must also release the input blocker, or the next case could not be entered
            // by a real player.
            NameEntry.Close();
            Assert.False(TutorialInputBlocker.Get()!.m_IsBlocking);
        }

        // A player who has chosen the placeholder as their name has a name all the same.
        EntryPrompts.Enabled = true;
        // The name is "Keeper" at this point, the last accepted case. Going through the login
        // again with prompts enabled must not ask for a name.
        GameFlowManager.SetGameMode(GameMode.Login);
        WaitForBase();
        Assert.False(NameEntry.IsOpen());
    }

    /// <summary>The bar is almost full, or the profile calls the celebration before it can fill.</summary>
    [Theory]
    [InlineData(14, 1, false)]
    [InlineData(1, 4, true)]
    public void A_new_level_is_celebrated_and_then_shown_in_the_base(int level, int missing, bool opensProfile)
    {
        LogIn();
        PlayerProgression row = PlayerProgressionDB.Get(level)!;
        ChangePlayer(player =>
        {
            // The level ends at its starting total plus what it needs, so this leaves the player
            // exactly the missing points short of the next one. Setting the rewarded level to the
            // same value makes that next level the only one still to celebrate.
            player.Played.Exp = (int)(row.m_TotalXP + row.m_XPToNext) - missing;
            player.Level = player.Belongings.LastLevelRewarded = level;
        });
        RestartGame();
        EnterBase();
        Idle(8);
        PlayerInfo plate = PlayerInfoScreen.Get()!.PlayerInfo!;
        plate.AnimateXP();
        Idle(.2);
        PlayerBuilding turret = Place("BDef_MGTurret");
        // The finished turret brings the missing experience. Two seconds are added so that the
        // clock is certainly past the building time.
        Pass(TimeSpan.FromMinutes(turret.GetData().m_BuildTime) + TimeSpan.FromSeconds(2));
        RunUntil(turret.IsCompleted);
        if (opensProfile)
        {
            PlayerInfo.ButtonOpenProfileCanvas();
            Idle();
            Profile.ButtonClosePlayerProfileScreen();
        }

        // The claimed level rises before the show is over, so the cargo sequence must have ended
        // too before the plate is read.
        RunPastLevelUpsUntil(() => Wallet.GetLastLevelClaimed() > level && !CargoManager.IsCargoSequenceActive);
        Idle(.2);
        // The plate pads to two digits: level 14 leads to "15", level 1 to "02".
        Assert.Equal($"{level + 1:00}", plate.Level!.Value);
    }

    [Theory]
    [InlineData(100, "3/49")]
    [InlineData(10_000_000, "Highest level")]
    public void The_experience_bar_comes_to_rest_after_levels_that_were_claimed_elsewhere_and_at_the_last_level(int xp, string shown)
    {
        EnterBase();
        PlayerInfo plate = PlayerInfoScreen.Get()!.PlayerInfo!;
        Wallet.AwardXP(xp);
        Idle(.2);
        // Marks the levels as claimed without any celebration, as if it had happened elsewhere.
        // The animation started next must still come to rest and not wait for one.
        Wallet.SetLastLevelClaimed(Wallet.GetPlayerLevel());
        plate.StartXPAnim(1);
        plate.AnimateXP();
        Idle(15);

        PlayerProgression level = PlayerProgressionDB.Get(Wallet.GetPlayerLevel())!;
        Assert.Equal($"{level.m_LevelNum:00}", plate.Level!.Value);
        // The bar shows progress within the level, not the total: 3 of 49 points fill about 0.061.
        // At the last level the share could exceed 1 and is capped. The cast avoids an integer
        // division.
        Assert.Equal(Math.Min((Wallet.GetXP() - level.m_TotalXP) / (double)level.m_XPToNext, 1), plate.XpBar!.Amount, precision: 3);

        PlayerInfo.ButtonOpenProfileCanvas();
        Idle(1);
        Assert.Equal(shown, Profile.PlayerInfo!.XpText!.Value);
        AssertTextsFit(Profile);
    }

    [Fact]
    public void Sound_and_language_change_at_once_and_survive_a_restart()
    {
        EnterBase();
        OpenSettings();
        Do("Game/Music");
        // Only the music may have changed; the sounds are switched off separately in the next
        // step, so a shared switch would be noticed here.
        Assert.Equal((false, true), (AudioManager.Instance!.IsMusicEnabled(), AudioManager.Instance.IsSFXEnabled()));
        Do("Game/Sounds");
        Do("Game/Language");
        var languages = ScreenManager.Get().GetScreen<ChooseLanguageScreen>(ScreenType.ChooseLanguage)!;
        // The index is looked up by code, so the test does not depend on the order of the
        // languages.
        languages.SelectLanguage(LocUtil.GetLanguageCodes().ToList().IndexOf("de"));
        languages.ButtonOK();
        WaitForBase();
        // The welcome letter was received before the switch, so existing mail has to be shown in
        // the new language too.
        Assert.StartsWith("Willkommen", MailManager.Instance.GetSortedCachedMessages()[0].Title, StringComparison.Ordinal);

        WaitForServer();
        RestartGame();
        // Loads the saved language before the base is entered, so that the screens are built with
        // German texts.
        GameStartManager.InitializeLanuages();
        EnterBase();
        OpenSettings();
        ProfileSupportTab settings = Profile.Object.GetBelow<ProfileSupportTab>()!;
        Assert.Equal(["Musik", "Deutsch"], [settings.TextMusic!.Value, settings.TextLanguage!.Value]);
        // Music was switched off before the restart, and BGMusic is active in that state.
        Assert.True(settings.BGMusic!.Active);
        Assert.False(AudioManager.Instance!.IsSFXEnabled());
        AssertTextsFit(Profile);
    }

    [Theory]
    [InlineData("Load")]
    [InlineData("Replace")]
    public void A_device_with_another_account_asks_which_to_keep_and_a_new_device_recovers_that_one(string choice)
    {
        EnterBase();
        string linked = Wallet.GetUserID();
        StartOn("second");
        // With another identity the second device cannot find the first account and gets one of
        // its own.
        Host.Services.UseLocalIdentity(OTHER_IDENTITY);
        EnterBase();
        string local = Wallet.GetUserID();
        Assert.NotEqual(linked, local);

        // The same device starts again, now with the first identity. Its own account and the one
        // tied to that identity differ, which is what raises the question.
        StartOn("second");
        GameWorld.RegisterMaterials();
        // The start is done by hand because the login stops at the question, before the base that
        // EnterBase waits for.
        Scenes.Load("Bootstrap");
        RunUntil(() => World.Find($"Links/Panel/Rows/fp/{choice}") is { ActiveInTree: true });
        Idle();
        Do($"Links/Panel/Rows/fp/{choice}");
        // Switched off before confirming, so that no further prompt holds up the way into the
        // base.
        EntryPrompts.Enabled = false;
        Do("Question/Panel/Buttons/Confirm");
        WaitForBase();
        // "Load" takes the account tied to the identity, while "Replace" ties the identity to the
        // account of this device.
        string kept = choice == "Load" ? linked : local;
        Assert.Equal(kept, Wallet.GetUserID());

        // A device without an account shows what the server has stored: it must receive the
        // account that was kept.
        StartOn("third");
        EnterBase();
        Assert.Equal(kept, Wallet.GetUserID());
    }

    [Fact]
    public void The_second_identity_recovers_the_account_and_takes_the_main_identity_along()
    {
        EnterBase();
        string linked = Wallet.GetUserID();
        LinkSecondIdentity();
        // Kept across the restart and handed to the second device, so that both present the very
        // same second identity.
        ISignIn secondIdentity = Host.Services.SocialNetwork;

        StartOn("second");
        Host.Services.UseLocalIdentity(OTHER_IDENTITY);
        Host.Services.SocialNetwork = secondIdentity;
        EnterBase();
        Assert.NotEqual(linked, Wallet.GetUserID());
        // That identity already belongs to the first account, so connecting ends with a choice,
        // and its "Load" button is used next.
        LinkSecondIdentity();
        Do("Links/Panel/Rows/fb/Load");
        Do("Question/Panel/Buttons/Confirm");
        WaitForBase();
        Assert.Equal(linked, Wallet.GetUserID());

        StartOn("third");
        // The third device is given only the other main identity. Finding the first account shows
        // that loading it on the second device tied that identity to it as well.
        Host.Services.UseLocalIdentity(OTHER_IDENTITY);
        EnterBase();
        Assert.Equal(linked, Wallet.GetUserID());
    }

    [Fact]
    public void A_found_account_is_compared_with_the_local_one()
    {
        EnterBase();
        var screen = World.Copy(Resources.Load<Template>("Accounts/AccountFound")!).Get<AccountFoundScreen>()!;
        screen.Open();
        screen.Setup(loadFirstScene: false);
        // The reply is handed over directly, so the screen needs no second account on the server.
        // The local side shows level 1, that of a new player.
        screen.OnFoundPlayerInfoReceived(new() { playerInfo = new() { name = "Captain Rook", level = 12 } });
        Idle();

        Assert.Equal(
            ["Captain Rook", "12", Wallet.GetPlayerName(), "1"],
            [screen.FoundName!.Value, screen.FoundLevel!.Value, screen.LocalName!.Value, screen.LocalLevel!.Value]);
        AssertTextsFit(screen);
    }

    [Fact]
    public void Another_players_profile_shows_their_data_without_the_own_controls()
    {
        EnterBase();
        SimpleContextMenu.OpenProfile("s-001", 0);

        // A response that comes before the screen has loaded must still be shown afterwards.
        Assert.True(Profile.IsWaitingToOpen());
        Profile.StatResponse(new() { found = true, user_info = new() { name = "Captain Rook" } });
        RunUntil(static () => !Profile.IsWaitingToOpen());
        Assert.True(Profile.PlayerInfo!.StatsPanel!.Active);
        WaitForServer();
        // The same panel is used for both profiles, so the controls hidden for a stranger have to
        // be brought back for the player's own.
        PlayerInfo panel = Profile.PlayerInfo!;
        Assert.NotEqual(Wallet.GetPlayerName(), panel.PlayerName!.Value);
        Assert.False(panel.Tabs!.Active || panel.FactionButton!.Active);

        Profile.Close(skipAnimation: true);
        PlayerInfo.ButtonOpenProfileCanvas();
        WaitForServer();
        Assert.Equal(Wallet.GetPlayerName(), panel.PlayerName.Value);
        Assert.True(panel.Tabs.Active && panel.FactionButton!.Active);
    }

    [Fact]
    public void Before_the_first_battle_all_squads_are_shown_inside_their_panel()
    {
        EnterBase();
        // Owning all units makes the panel as full as it can get, which is the hardest case for
        // the layout.
        ServerInterface.GiveAllUnits();
        WaitForServer();
        PlayerInfo.ButtonOpenProfileCanvas();
        WaitForServer();
        PlayerInfo panel = Profile.PlayerInfo!;
        PvpTiersUnitPanel[] cards = [.. panel.UnitsPanel!.GetAllBelow<PvpTiersUnitPanel>()];
        Assert.Equal(Wallet.GetCurrentRosterUnits().Count(), cards.Length);
        Rect room = ((RectTransform)panel.UnitsPanel.Transform).ScreenRect;
        // A card lies wholly inside when two opposite corners do, so testing its position and its
        // position plus size is enough.
        Assert.All(cards.Select(static card => ((RectTransform)card.Transform).ScreenRect), card =>
            Assert.True(room.Contains(card.Position) && room.Contains(card.Position + card.Size)));
    }

    [Fact]
    public void The_level_is_the_same_for_both_factions_and_the_favourite_card_may_be_a_spell()
    {
        EnterBase();
        IRosterItem spell = Wallet.GetRosterItemByName("Sp_B_Crate")!;
        ChangePlayer(static player =>
        {
            Experience.Add(DBManager.Tables, player, 20_000);
            // Marks the gained levels as rewarded, since their celebrations would otherwise
            // interrupt the test.
            player.Belongings.LastLevelRewarded = player.Level;
            // One use is enough to make the spell the favourite, as the new player has no other
            // deployments. It is recorded for Skarn, so the faction is changed before the profile
            // is opened.
            player[Faction.Skarn].Statistics.Deployed["Sp_B_Crate"] = 1;
        });
        RestartGame();
        EnterBase();
        PlayerInfo.ButtonChangeFaction();
        WaitForBase();
        PlayerInfo.ButtonOpenProfileCanvas();
        WaitForServer();
        PlayerProgression level = PlayerProgressionDB.Get(Wallet.GetPlayerLevel())!;
        PlayerInfo panel = Profile.PlayerInfo!;
        // The text shows the points gained within the level, so the level's starting total is
        // taken off the 20,000.
        Assert.Equal(Game.UI.Util.ShareToString((int)(20_000 - level.m_TotalXP), (int)level.m_XPToNext), panel.XpText!.Value);
        Assert.Contains(panel.Object.GetAllBelow<PlayerStat>(), stat => stat.Value!.Value == spell.GetSquadData().GetTextName());

        // Opens the player's own profile by the route used for others; the level there must be the
        // same, though written without padding.
        SimpleContextMenu.OpenProfile(Wallet.GetUserID(), Factions.FactionToInt(Faction.Skarn));
        WaitForServer();
        Assert.Equal($"{level.m_LevelNum}", panel.Level!.Value);
    }

    [Fact]
    public void An_alliance_that_was_opened_from_a_profile_closes_after_a_members_menu_and_to_the_page_below()
    {
        EnterBase();
        Idle();
        new PlayerSummary(FindAllianceMember(), "Captain Rook", " ", 1, 1, Faction.Brask).OpenProfile();
        Idle();
        WaitForServer();
        Do("OtherPlayerProfile/Popup/Panel/OpenAlliance");
        WaitForServer();
        Idle();
        // Only a running row belongs to the open list and can be selected.
        World.All<AllianceMemberListItem>().First(static row => row.IsRunning).OnSelected();
        Idle();
        SimpleContextMenu menu = PlayerContextMenuCanvas.Get()!.ContextMenu;
        Assert.True(menu.IsOpen());

        // One press may close only the topmost thing: the menu goes and the alliance page stays.
        // The second press leads back to the base with an empty stack.
        Input.Inject.Press(Key.Escape);
        Idle();
        Assert.Equal((false, true), (menu.IsOpen(), AllianceInfoScreen.Get()!.IsOpen()));

        Input.Inject.Press(Key.Escape);
        Idle();
        Assert.Equal((0, true), (ScreenManager.Get().GetStackCount(), NonCombatHud.Get()!.IsOpen()));
    }

    [Fact]
    public void A_members_profile_brings_back_the_HUD_and_the_resource_bars_as_the_page_below_had_them()
    {
        // The event has to be running before the base is entered, because one of the pages below
        // is the event hub.
        PassToEvent("Event_Market");
        EnterBase();
        Idle();
        // The empty action stands for the base itself, with no page open below the profile.
        Action[] pages =
        [
            static () => { },
            AllianceUIManager.OpenAllianceScreen,
            static () => EventHubScreen.Show(),
            static () => ScreenManager.Get().OpenScreen(ScreenType.Social),
            static () => ScreenManager.Get().OpenScreen(ScreenType.PlayerAttacked, new PlayerAttackedData()),
        ];
        foreach (Action open in pages)
        {
            open();
            Idle();
            (bool, bool) before = GetSurroundings();
            SimpleContextMenu.OpenProfile("s-001", 0);
            WaitForServer();
            Idle();
            Assert.Equal((false, false), GetSurroundings());

            Profile.Close();
            Idle();
            // Compared with what was noted before, not with a fixed value, because the pages
            // differ in whether they show the HUD and the bars.
            Assert.Equal(before, GetSurroundings());
            // Clears the page for the next round and checks that the bare base has both again.
            ScreenManager.Get().UnwindStack();
            Idle();
            Assert.Equal((true, true), GetSurroundings());
        }

        static (bool Hud, bool Bars) GetSurroundings() =>
            (ScreenManager.Get().IsScreenOpen(ScreenType.NonCombatHUD), ScreenManager.Get().IsScreenOpen(ScreenType.ResourceBars));
    }

    [Fact]
    public void A_members_profile_closes_although_their_alliance_has_ended_meanwhile()
    {
        EnterBase();
        Idle();
        SimpleContextMenu.OpenProfile(FindAllianceMember(), 0);
        WaitForServer();
        Idle();
        // The alliance ends after the profile has loaded, so the open page still refers to it when
        // Back is pressed.
        EndAllAlliances();

        Do("PlayerProfileWithSettings/Page/Back");
        WaitForServer();
        Idle();
        Assert.Equal((0, true), (ScreenManager.Get().GetStackCount(), NonCombatHud.Get()!.IsOpen()));
    }

    /// <summary>
    /// Members are released before the alliances are deleted, so no player refers to a missing one
    /// in between. The wait blocks until the change is made, as the next step depends on it.
    /// </summary>
    private void EndAllAlliances() =>
        Server.Ledger.Run(static data => data.Change("update player set alliance_id = null; delete from alliance")).Wait();

    /// <summary>
    /// Needs a server world with at least one player in an alliance; otherwise the result would be
    /// null.
    /// </summary>
    private string FindAllianceMember() =>
        Server.Ledger.Run(static data => data.First<string>("select userid from player where alliance_id is not null")).Result!;

    /// <summary>
    /// Outstanding requests are finished under the old device first. The name must change before
    /// the restart, which then starts the game with that device's saved data.
    /// </summary>
    private void StartOn(string device)
    {
        WaitForServer();
        DeviceName = device;
        RestartGame();
    }

    private void OpenSettings()
    {
        Idle();
        Do("PlayerInfo/Plate/Crest");
        Do("Tabs/Settings");
    }

    private void LinkSecondIdentity()
    {
        OpenSettings();
        Do("Account/Second");
        Do("Links/Panel/Rows/fb/Connect");
        // Waits only until the "Connect" button is gone. That holds when the link was made and
        // also when the row offers a choice of accounts instead.
        RunUntil(static () => World.Find("Links/Panel/Rows/fb/Connect") == null);
        WaitForServer();
        Idle();
    }

    private void WaitForBase()
    {
        // The game may still be in the base when this is called. Without the short pause the
        // condition could be met before the change of modes has begun.
        Idle(.2);
        RunUntil(static () => GameFlowManager.GetMode() == GameMode.Base && !GameFlowManager.IsChangingModes());
        WaitForServer();
    }
}
