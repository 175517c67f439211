namespace Ironvale.Game.UI;

/// <summary>The blocking notice for a lost connection, a failed request, an error or a large download.</summary>
public sealed class ServerScreen : Behaviour
{
    private static ServerScreen? s_Singleton;

    private Action? m_AcceptAction;
    private Action? m_RejectAction;

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Button? AcceptButton { get; private set; }
    [Authored] public Button? RejectButton { get; private set; }
    [Authored] public SceneObject? Line { get; private set; }

    public static ServerScreen? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static bool IsOpen() => Get() is { Object.ActiveInTree: true };

    /// <summary>The error type does not affect what is shown.</summary>
    public static void Open(GameClientRPC.ErrorType errorType, Action? action)
    {
        if (Get() is not { } screen)
            return;
        Log.Info($"[ServerScreen] {errorType}");
        screen.Show("Text_ERROR_NetworkTitle", LocUtil.Localize("Text_ERROR_NetworkMessage"), "Text_BTN_Accept", action);
    }

    public static void SetMessageText(string text)
    {
        if (Get() is not { } screen)
            return;
        screen.MessageText!.Value = text;
        screen.Line?.Active = false;
    }

    public static void ExplainWrongKey() => Explain("Text_ERROR_WrongKeyTitle", "Text_ERROR_WrongKeyMessage");

    /// <param name="reason">What is wrong with the server's certificate.</param>
    public static void ExplainNoTrust(string reason) => Explain("Text_ERROR_NoTrustTitle", "Text_ERROR_NoTrustMessage", reason);

    public static void ExplainLostSession() => Explain("Text_Error_Title", "Text_Error_OtherDevice");

    /// <summary>The content that ships with the program can't be read; accepting tries again.</summary>
    public static void OpenDamagedInstallation() =>
        Get()?.Show("Text_ERROR_InstallationTitle", LocUtil.Localize("Text_ERROR_InstallationMessage"), "Text_BTN_Accept", null);

    public static void OpenDamagedReplay(Action? action) =>
        Get()?.Show("Text_ERROR_ReplayTitle", LocUtil.Localize("Text_ERROR_ReplayMessage"), "Text_BTN_Accept", action);

    /// <summary>The game's own server didn't start; accepting tries again.</summary>
    public static void OpenFailedStart(string reason, Action action) => Get()?.Show("Text_ERROR_StartTitle", reason, "Text_BTN_Accept", action);

    public static void OpenFullDisk(string message, Action action) => Get()?.Show("Text_Error_Title", message, "Text_BTN_Accept", action);

    public static void OpenLostGame(string notice, Action action) => Get()?.Show("Text_ERROR_LostTitle", notice, "Text_BTN_Accept", action);

    /// <param name="accepted">Whether the player has accepted the download before; otherwise they may replay the opening battle instead.</param>
    public static void OpenDLWarning(ulong downloadSize, bool accepted, Action? action, Action? reject)
    {
        if (Get() is not { } screen)
            return;
        screen.m_RejectAction = reject;
        string message = LocUtil.Localize("Text_WARNING_LargeCDNSize_Wifi", UIUtil.BytesToString(downloadSize));
        screen.Show("Text_WARNING_LargeCDNSizeTitle", message, "Text_BTN_LargeCDNAccept", action);
        Log.Info($"[ServerScreen] OpenDLWarning(): Accepted Download: {accepted}, turning Replay button {(accepted ? "off" : "on")}");
        screen.RejectButton!.Object.Active = !accepted;
        WriteLabel(screen.RejectButton, "Text_BTN_Replay");
    }

    /// <summary>Closes the notice that offers this action, because it is no longer needed. Any other notice stays.</summary>
    public static void Withdraw(Action action)
    {
        if (Get() is { } screen && screen.m_AcceptAction == action)
            screen.Answer(null);
    }

    public void ButtonAccept() => Answer(m_AcceptAction);

    public void ButtonReject() => Answer(m_RejectAction);

    /// <summary>Copies a report that the player can send to support.</summary>
    public void CopyBugReport() => Clipboard.Text = DebugUtil.GetDebugInfo();

    protected override void WhenCreated()
    {
        if (s_Singleton.Exists())
        {
            Log.Info($"ServerScreen already exists, destroying GameObject {Name} in scene {Object.Scene?.Name}");
            World.Destroy(Object);
            return;
        }

        s_Singleton = this;
        AcceptButton!.Clicked.Add(ButtonAccept);
        RejectButton!.Clicked.Add(ButtonReject);
        Object.KeepAcrossScenes();
        Object.Active = false;
    }

    private static void Explain(string title, string message, params ReadOnlySpan<object?> arguments)
    {
        Get()?.TitleText!.Value = LocUtil.Localize(title);
        SetMessageText(LocUtil.Localize(message, arguments));
    }

    /// <summary>Ignores a second press while closing. The action may reopen the screen, which then stays open.</summary>
    private void Answer(Action? action)
    {
        m_AcceptAction = m_RejectAction = null;
        UIZoopAnimation.StartZoop(Object, false);
        action?.Invoke();
    }

    private void Show(string title, string message, string accept, Action? action)
    {
        TitleText!.Value = LocUtil.Localize(title);
        MessageText!.Value = message;
        AcceptButton!.Object.Active = true;
        RejectButton!.Object.Active = false;
        WriteLabel(AcceptButton, accept);
        m_AcceptAction = action;
        Line?.Active = true;
        UIZoopAnimation.StartZoop(Object, true);
    }

    /// <summary>The screen may still be hidden.</summary>
    private static void WriteLabel(Button button, string key) => LocUtil.LocalizeAndAssignText(button.Object.GetBelow<Text>(inactive: true), key);
}
