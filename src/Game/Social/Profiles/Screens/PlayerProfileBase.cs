namespace Ironvale.Game.UI;

/// <summary>Base class for the screens that show a player's profile and request their statistics.</summary>
public abstract class PlayerProfileBase : Screen
{
    private const int NO_ALLIANCE = -1;

    /// <summary>Set while the screen has been pointed at a player by <see cref="Init"/>.</summary>
    private bool m_IsInited;
    private int m_AllianceId = NO_ALLIANCE;

    [Authored] public PlayerInfo? PlayerInfo { get; private set; }

    /// <summary>True if the panel keeps the name and progress that it was given, false if it takes them from the statistics.</summary>
    protected bool KeepsOwnData { get; private set; } = true;

    private bool ShowsLocalPlayer => PlayerInfo!.PlayerID == PlayerWallet.Get()!.GetUserID();

    /// <summary>Points the screen at a player of whom only the id is known.</summary>
    /// <param name="playerID">The player's id.</param>
    /// <param name="faction">0 for Brask, 1 for Skarn.</param>
    public void Init(string playerID, int faction)
    {
        KeepsOwnData = false;
        m_IsInited = true;
        PlayerInfo!.ShowPlayer(playerID, faction);
        ShowLoading();
        PlayerInfo.InitStats(StatResponse);
    }

    public bool StatResponse(PlayerStatRequestResponse reply)
    {
        if (!reply.found || !this.Exists() || !IsOpen() || reply.user_info is not { } user)
            return true;
        if (!KeepsOwnData)
            PlayerInfo!.SetBaseInfo(user.name ?? "", user.alliance_name ?? "", user.exp, user.trophies);
        m_AllianceId = user.alliance_id > 0 ? user.alliance_id : NO_ALLIANCE;
        PlayerInfo!.AllianceButton?.Active = m_AllianceId != NO_ALLIANCE;
        SetSpecificStats(reply);
        return true;
    }

    public void UpdateName() => PlayerInfo!.UpdateName();

    /// <summary>Another player's profile that replaced an alliance's page leads back to that page.</summary>
    public void ButtonClosePlayerProfileScreen()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.BACK);
        if (ScreenManager.Get().GetStackCount() <= 1 && !KeepsOwnData && PlayerInfo!.AllianceButton is { Active: true })
            ButtonSwitchToAllianceScreen();
        else if (PlayerInfo!.ChangeFactionPopup is { Active: true } popup)
            UIZoopAnimation.StartZoop(popup, false);
        else
            Close();
    }

    public void ButtonSwitchToAllianceScreen()
    {
        if (m_AllianceId == NO_ALLIANCE)
            return;
        if (!ShowsLocalPlayer)
            ScreenManager.Get().OpenScreen<AllianceInfoScreen>(ScreenType.AllianceInfo)?.Init(m_AllianceId);
        Close();
        if (ShowsLocalPlayer)
            AllianceUIManager.OpenAllianceScreen();
    }

    protected abstract void SetSpecificStats(PlayerStatRequestResponse reply);

    /// <summary>Requests the statistics, unless <see cref="Init"/> already has. Their response may even be there before the screen has loaded.</summary>
    protected void BeginShowing(bool isUserProfile)
    {
        if (m_IsInited)
            return;
        ShowLoading();
        KeepsOwnData = true;
        PlayerInfo!.Init(isUserProfile, StatResponse);
    }

    protected override void OnClose()
    {
        PlayerInfo!.OnClose();
        m_IsInited = false;
    }

    private void ShowLoading()
    {
        m_AllianceId = NO_ALLIANCE;
        PlayerInfo!.AllianceButton?.Active = false;
        PlayerInfo.ShowLoading();
    }
}
