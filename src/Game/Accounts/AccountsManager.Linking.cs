namespace Ironvale.Game;

/// <summary>Ties the game account to outside accounts, so that a player finds it again on another device.</summary>
public sealed partial class AccountsManager
{
    private Action<ServerInterface.SocialLinkResponse?>? m_LinkAccountCallback;

    /// <summary>Every answer to a request that links the account.</summary>
    public void OnServerLinkComplete(ServerInterface.SocialLinkResponse reply)
    {
        m_LinkAccountCallback?.Invoke(reply);
        Log.Info($"[AccountsManager] Linked {reply.userid}, this device plays {GetBraskPlayerID()}");
    }
}
