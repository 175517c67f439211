namespace Ironvale.Game.UI;

/// <summary>Lets the player type or draw a name. It opens by itself after the base tutorial for as long as they have none.</summary>
public sealed class PlayerNameEntryPanel : Screen
{
    public const int NAME_LENGTH_MIN = PlayerNameRules.SHORTEST;
    public const int NAME_LENGTH_MAX = PlayerNameRules.LONGEST;

    [TextKey] public const string ERROR_STANDARD = "Text_PLAYER_NameEntry_ErrorStandard";
    [TextKey] public const string ERROR_BANNED = "Text_PLAYER_NameEntry_ErrorBanned";
    [TextKey] public const string ERROR_TAKEN = "Text_Name_Taken";

    private string m_PendingName = "";
    private bool m_LockSideClick;

    /// <summary>The drawn name while the field shows it unchanged; otherwise null.</summary>
    private string? m_RandomName;

    [Authored] public InputField? InputField { get; private set; }
    [Authored] public Text? ErrorText { get; private set; }
    [Authored] public SceneObject? InvalidMessage { get; private set; }
    [Authored] public SceneObject? Random { get; private set; }
    [Authored] public SceneObject? Accept { get; private set; }

    /// <summary>Replaces the other two buttons in a language for which there are no random names.</summary>
    [Authored] public SceneObject? Okay { get; private set; }
    [Authored] public SceneObject? Buttons { get; private set; }
    [Authored] public SceneObject? Spinner { get; private set; }
    [Authored] public SceneObject? CloseButton { get; private set; }

    public static PlayerNameEntryPanel? Get() => ScreenManager.Get().GetScreen<PlayerNameEntryPanel>(ScreenType.PlayerName);

    public static string GenerateRandomName() =>
        RandomNames.DrawPlayer(DBManager.Tables, PlayerWallet.Get()!.GetPlayerFaction(), static count => Rng.Shared.Int(0, count));

    public static bool IsValidChar(char c) => PlayerNameRules.IsValidChar(c);

    /// <returns>The text key of the error; empty if the name is allowed.</returns>
    public static string ValidateName(string name)
    {
        if (!PlayerNameRules.IsWellFormed(name))
            return ERROR_STANDARD;
        return PlayerNameRules.IsAllowed(DBManager.Tables, name) ? "" : ERROR_BANNED;
    }

    /// <param name="lockClose">The player must choose a name to leave.</param>
    public void Init(bool lockClose) => m_LockSideClick = lockClose;

    /// <summary>It stays open until the server has responded; reopened, it would take the response for that to its next request.</summary>
    public override bool CanClose() => CloseButton!.Active && !Spinner!.Active;

    public void OnClickAccept()
    {
        if (Spinner!.Active || !IsOpen())
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        m_PendingName = InputField!.Value;
        if (ValidateName(m_PendingName) is { Length: > 0 } error)
        {
            ShowError(error);
            return;
        }

        ServerInterface.ChangeName(m_PendingName, OnNameChange);
        ShowWaiting(true);
    }

    public void OnClickRandom()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        InputField!.Value = m_RandomName = GenerateRandomName();
        BraskAnalyticsManager.Instance?.NameChangeAnalytics(isRandom: true, m_RandomName, isAccepted: false);
    }

    public void OnClickInvalidOk()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        InvalidMessage!.Active = false;
        InputField!.Value = "";
    }

    public void OnInputChanged()
    {
        InvalidMessage!.Active = false;
        if (m_RandomName == null || InputField!.Value == m_RandomName)
            return;
        BraskAnalyticsManager.Instance?.NameChangeAnalytics(isRandom: true, m_RandomName, isAccepted: false);
        m_RandomName = null;
    }

    public bool OnNameChange(NameChangeResonse reply)
    {
        if (!reply.name_accepted)
        {
            ShowWaiting(false);
            ShowError(reply.name_taken ? ERROR_TAKEN : ERROR_BANNED);
            return true;
        }

        PlayerWallet.Get()!.SetPlayerName(m_PendingName);
        ELogs.Instance.SetUserID(m_PendingName);
        PlayerInfoScreen.Get()?.PlayerInfo!.UpdateName();
        ScreenManager.Get().GetScreen<PlayerProfileBase>(ScreenType.PlayerProfileWithSettings)?.UpdateName();
        BraskAnalyticsManager.Instance?.NameChangeAnalytics(isRandom: m_PendingName == m_RandomName, m_PendingName, isAccepted: true);
        Close();
        return true;
    }

    protected override void OnAwake()
    {
        InputField!.Changed.Add(_ => OnInputChanged());
        InputField.Submitted.Add(_ => OnClickAccept());
    }

    /// <summary>Checks the account's real name, so that a player who calls themselves like the placeholder isn't asked again.</summary>
    protected override void OnPostLoadStart()
    {
        if (!EntryPrompts.Enabled || !TutorialChunkPlayer.IsBaseTutorialComplete() || !PlayerNameRules.IsUnnamed(AccountsManager.GetBraskPlayerName()))
            return;
        Init(lockClose: true);
        Open();
    }

    protected override void OnOpen()
    {
        TutorialInputBlocker.Get()?.m_IsBlocking = true;
        bool isKorean = LocUtil.GetLanguageForCode(LocUtil.GetCurrentLanguageCode()) == LocUtil.KOREAN;
        Random!.Active = Accept!.Active = !isKorean;
        Okay!.Active = isKorean;
        m_RandomName = null;
        InputField!.Value = "";
        InvalidMessage!.Active = false;
        ShowWaiting(false);
        CloseButton!.Active =
            !m_LockSideClick && !TutorialManager.InProgress(TutorialKey.PickNameBrask) && !TutorialManager.InProgress(TutorialKey.PickNameSkarn);
    }

    /// <summary>Typing goes into the field without a click on it.</summary>
    protected override void PostLoadUpdate()
    {
        if (IsOpen() && Focus.Current == null && InputField!.IsUncovered)
            InputField.Press();
    }

    protected override void OnClose() => TutorialInputBlocker.Get()?.m_IsBlocking = false;

    private void ShowWaiting(bool isWaiting)
    {
        Buttons!.Active = !isWaiting;
        Spinner!.Active = isWaiting;
    }

    private void ShowError(string key)
    {
        InvalidMessage!.Active = true;
        LocUtil.LocalizeAndAssignText(ErrorText, key);
    }
}
