namespace Ironvale.Game.Core;

/// <summary>Ways out of the game: the player's mail program and the game's own page in a store.</summary>
public static class CoreWebUtil
{
    public static void OpenEmail(string address, string subject, string body) =>
        App.OpenUrl(Str.Build("mailto:", address, "?subject=", Uri.EscapeDataString(subject), "&body=", Uri.EscapeDataString(body)));

    public static void ShowRate() => App.OpenUrl("market://details?id=" + App.Id);
}
