namespace Ironvale.Game.Developer;

/// <summary>Reads from the screen what the tutorial asks of the player.</summary>
public static class TutorialPrompts
{
    private const string ACCEPT_NAME = "PlayerName/Popup/Panel/Buttons/Accept";

    /// <summary>A crate's contents, of which each click reveals the next.</summary>
    private const string REVEAL = "GachaCanvas*/Stage/Reveal";

    /// <summary>The buttons that need no arrow, because they are the only way on.</summary>
    private static readonly string[] s_OnlyWayOn =
        ["InstallLoadingScreen*/Go", "BigBattleDownloadPopup*/Popup/Panel/Buttons/Confirm", "Conversation/Next", REVEAL, "Scout*/ChooseSquad"];

    private static Vector2 Centre => new Vector2(Display.Width, Display.Height) / 2;

    /// <summary>There is something to read: a spoken line, a tip or a card from a crate.</summary>
    public static bool IsTextShown =>
        TutorialTips.Get()?.IsToolTipOpen() == true || TutorialHUD.Get()?.IsConvoDone() == false || FindButton(REVEAL) != null;

    /// <summary>The tutorial talks, or swallows clicks, while the battle around it waits for the player.</summary>
    public static bool IsInTheWay => TutorialInputBlocker.Get() is { m_IsBlocking: true } || TutorialHUD.Get()?.IsConvoDone() == false;

    /// <summary>Null while there is only something to watch.</summary>
    public static Gesture? Find(Faction side)
    {
        if (s_OnlyWayOn.Select(FindButton).FirstOrDefault(static click => click != null) is { } button)
            return button;
        if (FindButton(side == Faction.Skarn ? "Page/Skarn/Choose" : "Page/Ironvale/Choose") is { } choice)
            return choice;
        if (FindButton("PlayerName/Popup/Panel/Buttons/Random") is { } random)
            return UI.PlayerNameEntryPanel.Get() is { InputField.Value: "" } or { InvalidMessage.Active: true } ? random : FindButton(ACCEPT_NAME);
        if (TutorialDrag.Get()?.Path is var (from, to))
            return new Gesture(from, to);
        if (TutorialManager.MayOnlyPoint())
            return FreeLanding.Find();
        if (TutorialInputBlocker.Get()?.Hole is { } hole)
            return Gesture.Click(hole.Center);
        return TutorialTips.Get()?.IsToolTipOpen() == true ? Gesture.Click(Centre) : FreeLanding.Find();
    }

    private static Gesture? FindButton(string path) =>
        World.FindAll(path).FirstOrDefault(static button => button.ActiveInTree)?.Transform is RectTransform rect
            ? Gesture.Click(rect.ScreenRect.Center)
            : null;
}
