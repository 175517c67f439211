namespace Ironvale.Game.Core;

/// <summary>Opens external applications: the player's mail program and the game's store page.</summary>
public static class CoreWebUtil
{
    public static void OpenEmail(string address, string subject, string body) =>
        App.OpenUrl(Str.Build("mailto:", address, "?subject=", Uri.EscapeDataString(subject), "&body=", Uri.EscapeDataString(body)));

    public static void ShowRate() => App.OpenUrl("market://details?id=" + App.Id);
}
