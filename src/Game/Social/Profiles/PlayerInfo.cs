/*
 * Init fills the elements from the wallet for the local player. For anybody else, ShowPlayer or
 * SetOtherPlayerInfo must store the id and faction first, because Init then does no more than
 * request the statistics with them. UpdateInfo reads the wallet again and also drives the XP bar,
 * so it belongs to the local player's display alone. The tier and faction are kept in fields as
 * well as drawn, since the tier's tip and the request need them later.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a player's name, alliance, level with XP bar, tier and faction. Elements that a layout lacks are skipped.</summary>
public sealed partial class PlayerInfo : Behaviour
{
    /// <summary>
    /// The level that the XP bar is drawing, which can be lower than the wallet's while the bar is
    /// still filling.
    /// </summary>
    private int m_InfoLevel;
    private int m_PvPTier;
    /// <summary>
    /// One less than the Faction value: 0 is Brask, 1 is Skarn, and SetOtherPlayerInfo stores -1
    /// for neither.
    /// </summary>
    private int m_Faction;

    [Authored] public SceneObject? Tabs { get; private set; }
    [Authored] public SceneObject? FactionButton { get; private set; }
    [Authored] public FactionSpriteSwapper? FactionSprite { get; private set; }
    [Authored] public SceneObject? ProfilePanel { get; private set; }
    [Authored] public Text? PlayerName { get; private set; }
    [Authored] public Text? AllianceName { get; private set; }
    [Authored] public Text? Level { get; private set; }
    [Authored] public Image? Trophy { get; private set; }
    [Authored] public Image? PvPTierIcon { get; private set; }
    [Authored] public SceneObject? BraskIcon { get; private set; }
    [Authored] public SceneObject? SkarnIcon { get; private set; }

    /// <summary>The id of the displayed player.</summary>
    public string PlayerID { get; private set; } = " ";

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <param name="isUserProfile">True for the local player; another player's data must be set beforehand.</param>
    /// <param name="onRequestStats">Receives the statistics; null skips the request.</param>
    public void Init(bool isUserProfile, Func<PlayerStatRequestResponse, bool>? onRequestStats = null)
    {
        if (!isUserProfile)
        {
            InitStats(onRequestStats);
            return;
        }

        // The id and faction are set before InitStats, which sends both and later compares the id
        // to drop a late reply.
        PlayerID = Wallet.GetUserID();
        m_Faction = (int)Wallet.GetPlayerFaction() - 1;
        ShowOwnControls(true);
        // Starting at the wallet's level makes the bar fill from zero to the present share,
        // without replaying earlier levels.
        m_InfoLevel = Wallet.GetPlayerLevel();
        StartBar();
        // Rows are copies of TemplateStat, so a layout without it asks for no statistics.
        if (onRequestStats != null && TemplateStat.Exists())
            InitStats(onRequestStats);
        // The two nulls stop SetBaseInfo after the names; UpdateInfo then writes level, tier and
        // side from the wallet.
        SetBaseInfo(Wallet.GetPlayerName(), Wallet.GetAllianceInfo()?.name ?? "", null, null);
        UpdateInfo();
        CheckLevel();
    }

    /// <summary>Level and tier are shown only when both numbers are known.</summary>
    public void SetBaseInfo(string name, string alliance, int? xp, int? trophies)
    {
        ProfilePanel?.Active = true;
        LocUtil.AssignText(PlayerName, name);
        ShowAlliance(alliance);
        if (xp == null || trophies == null)
            return;
        WriteLevel(PlayerProgressionDB.Instance.GetLevel(xp.Value));
        m_PvPTier = PvpRankDB.Instance.GetTier(trophies.Value);
        ShowTier(m_PvPTier);
        // Uses the faction stored beforehand; any number but 0 and 1 turns both icons off.
        ShowSide(m_Faction == 0, m_Faction == 1);
    }

    public void ShowAlliance(string name) => LocUtil.AssignText(AllianceName, name.Length > 0 ? name : LocUtil.Localize("Text_Alliance_None"));

    public void SetOtherPlayerInfo(string playerID, string playerName, int playerTier, int playerLevel, Faction playerFaction, string allianceName)
    {
        PlayerID = playerID;
        m_PvPTier = playerTier;
        // Every faction but Brask is drawn as Skarn below, while this field still tells a player
        // with neither apart by -1.
        m_Faction = playerFaction is Faction.Brask or Faction.Skarn ? (int)playerFaction - 1 : -1;
        ShowTier(playerTier);
        LocUtil.AssignText(PlayerName, playerName);
        // Written as given, without the text for no alliance, because OtherPlayerProfileScreen
        // takes a blank label as the sign to fill it from the server's reply.
        LocUtil.AssignText(AllianceName, allianceName);
        ShowSide(playerFaction == Faction.Brask, playerFaction != Faction.Brask);
        FactionSprite?.SetFaction(playerFaction == Faction.Brask ? Faction.Brask : Faction.Skarn);
        WriteLevel(playerLevel);
    }

    /// <summary>
    /// PlayerInfoScreen calls this on each PostLoadUpdate, and the bar moves only through these
    /// calls. It overwrites level, tier and side with the local player's.
    /// </summary>
    public void UpdateInfo()
    {
        UpdateLevel();
        m_PvPTier = Wallet.GetPvPTier();
        ShowTier(m_PvPTier);
        bool isBrask = Wallet.GetPlayerFaction() == Faction.Brask;
        ShowSide(isBrask, !isBrask);
    }

    public void UpdateName() => LocUtil.AssignText(PlayerName, Wallet.GetPlayerName());

    public static string GetOtherFactionName() =>
        LocUtil.Localize(Wallet.GetPlayerFaction() == Faction.Brask ? "text_Faction_SKARN" : "text_Faction_IRONVALE");

    public static void ButtonOpenProfileCanvas() => ScreenManager.Get().OpenScreen(ScreenType.PlayerProfileWithSettings);

    /// <summary>
    /// The faction changes only in the confirm callback, so closing the dialog leaves it as it was.
    /// Without a ConfirmationScreen nothing happens.
    /// </summary>
    public static void OnFactionChangeClicked()
    {
        ConfirmationScreen.Instance?.Open(new ConfirmationInfo
        {
            LocalizedTitleText = LocUtil.Localize("Text_ChooseFaction_Title"),
            LocalizedDescriptionText = LocUtil.Localize("Text_ChooseFaction_Body", GetOtherFactionName()),
            LocalizedConfirmButtonText = LocUtil.Localize("Text_BTN_Confirm"),
            ShowConfirmButton = true,
            ShowCancelButton = false,
            ShowCloseButtons = true,
            Dismissable = true,
            InstantClose = true,
            ConfirmButtonCallback = ButtonChangeFaction,
        });
    }

    /// <summary>
    /// Does the switch itself and asks nothing; ChangeFactionPopup calls it directly. The store
    /// list is updated after the wallet holds the opposite faction.
    /// </summary>
    public static void ButtonChangeFaction()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Wallet.SetPlayerFaction(Factions.OppositeFaction(Wallet.GetPlayerFaction()));
        Modes.Request(GameMode.Base);
        StoreScheduleManager.Instance?.ForceUpdateList();
    }

    public static void ButtonNameChange()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        PlayerNameEntryPanel.Get()?.Init(lockClose: false);
        ScreenManager.Get().OpenScreen(ScreenType.PlayerName);
    }

    /// <summary>
    /// The anchor's id is part of the tip's key, so tips on different anchors have different keys.
    /// The number shown is the stored m_PvPTier, so code that draws a tier must store it too.
    /// </summary>
    public void ClickTier(RectTransform anchor) => Tips.Show(
        $"PLAYER_INFO_TIER_{anchor.Object.Id}", anchor, LocUtil.Localize("Text_COMMON_DualArguments", LocUtil.Localize("Text_ENUM_Tier"), m_PvPTier),
        LocUtil.Localize("Text_TIP_Tier_Desc"));

    /// <summary>
    /// Pads to two digits: 7 becomes "07", 12 stays "12" and 100 keeps its three.
    /// </summary>
    private void WriteLevel(int level) => LocUtil.AssignText(Level, level.ToString("00", CultureInfo.InvariantCulture));

    private void ShowTier(int tier)
    {
        if (PvPTierIcon.Exists())
            PvPTierIcon.Sprite = SpriteLoader.GetPvPTierImage(tier);
    }

    /// <summary>
    /// Needs both icons; a layout with just one keeps it in its present state.
    /// </summary>
    private void ShowSide(bool isBrask, bool isSkarn)
    {
        if (!BraskIcon.Exists() || !SkarnIcon.Exists())
            return;
        BraskIcon.Active = isBrask;
        SkarnIcon.Active = isSkarn;
    }
}
