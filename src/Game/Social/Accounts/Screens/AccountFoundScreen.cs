/*
 * Shows two accounts side by side, each as a name and a level. Setup fills the local side from the
 * wallet, and the two reply handlers then overwrite one side each with what the server sent. All
 * of them end in the same private Show, which writes the texts.
 */
namespace Ironvale.Game.UI;

/// <summary>Compares an account that was found with the one on this device.</summary>
public sealed class AccountFoundScreen : Screen
{
    [Authored] public Text? FoundName { get; private set; }
    [Authored] public Text? FoundLevel { get; private set; }
    [Authored] public Text? LocalName { get; private set; }
    [Authored] public Text? LocalLevel { get; private set; }

    public bool LoadFirstScene { get; private set; }

    public void Setup(bool loadFirstScene)
    {
        LoadFirstScene = loadFirstScene;
        // Without a wallet, or while its player name is empty, the local side reads as the default
        // name at level 1.
        if (PlayerWallet.Get() is { } wallet && wallet.GetPlayerName().Length > 0)
            Show(LocalName, LocalLevel, wallet.GetPlayerName(), wallet.GetPlayerLevel());
        else
            Show(LocalName, LocalLevel, LocUtil.Localize("Text_PlayerName_Default"), 1);
    }

    public bool OnFoundPlayerInfoReceived(PlayerInfoResponse reply) => Show(FoundName, FoundLevel, reply);

    public bool OnLocalPlayerInfoReceived(PlayerInfoResponse reply) => Show(LocalName, LocalLevel, reply);

    /// <summary>Only logs the answer, like <see cref="ButtonNo"/>: accounts are switched by <see cref="SocialLinkingAccountsScreen"/>.</summary>
    public static void ButtonYes() => Log.Info("[AccountFoundScreen] Yes");

    public static void ButtonNo() => Log.Info("[AccountFoundScreen] No");

    private static bool Show(Text? nameText, Text? levelText, PlayerInfoResponse reply)
    {
        // A reply without playerInfo leaves the texts as they were; the handler returns true in
        // either case.
        if (reply.playerInfo is { } player)
            Show(nameText, levelText, player.name ?? "", player.level);
        return true;
    }

    private static void Show(Text? nameText, Text? levelText, string name, int level)
    {
        LocUtil.AssignText(nameText, name);
        LocUtil.AssignText(levelText, $"{level}");
    }
}
