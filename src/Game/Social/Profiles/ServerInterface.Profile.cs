/*
 * Turns each profile action into a JSON request to its route and hands the typed response to a
 * handler. Callers that need the result pass a callback, as for names and statistics; the level
 * reward and the saving of a social link are handled here and passed on to the wallet,
 * CargoManager or AccountsManager. The two social link requests go through SendBeforeLogin, which
 * selects the default encryption.
 */
namespace Ironvale.Game;

/// <summary>The player's name, region, side and linked accounts, the rewards of levels, and other players' statistics.</summary>
public sealed partial class ServerInterface
{
    public static void ChangeName(string name, Func<NameChangeResonse, bool> callback) =>
        Send(Routes.USER_SET_USERNAME, BuildJson(new ChangeNameRequest { newName = name }), callback);

    public static void ClaimLevelup() => Send<ClaimLevelupResponse>(Routes.USER_COLLECT_LEVELUP_REWARD, "", OnClaimLevelUp);

    public static void UpdateRegion(string region, Action? onAccepted = null) =>
        Send<BaseServerResponse>(Routes.USER_UPDATE_REGION, BuildJson(new UpdateRegionRequest { region = region }), _ =>
        {
            onAccepted?.Invoke();
            return true;
        });

    public static void SwitchCurrentFaction(Faction faction)
    {
        // Faction.None is dropped without a request. For the others no handler is passed, so the
        // caller isn't told of the outcome.
        if (faction != Faction.None)
            Send(Routes.USER_UPDATE_CURRENT_FACTION, BuildJson(new SwitchCurrentFactionRequest { faction = FactionToInt(faction) }));
    }

    public static void RequestStats(string userID, int faction, Func<PlayerStatRequestResponse, bool> callback) =>
        Send(Routes.USER_BASE_GET_USER_STATS, BuildJson(new PlayerStatRequest { userid = userID, faction = faction }), callback);

    public static void SetSavedSocialLinkForBrask(string platform, string platformID, string userID, string password) => SendBeforeLogin(
        Routes.SOCIAL_LINK_SET,
        BuildJson(new SetSocialLinkRequest { platform = platform, platform_id = platformID, userid = userID, password = password }),
        (SocialLinkResponse reply) =>
        {
            // The platform comes from the call, not from the response, so each response is matched
            // to the platform it was requested for.
            AccountsManager.Instance?.OnServerLinkComplete(platform, reply);
            return true;
        });

    public static void GetSavedSocialLinkForBrask(string platform, string platformID, Func<SocialLinkResponse, bool> callback) =>
        SendBeforeLogin(Routes.SOCIAL_LINK_GET, BuildJson(new GetSocialLinkRequest { platform = platform, platform_id = platformID }), callback);

    /// <summary>These requests determine which account is used, so there may be no session yet.</summary>
    private static void SendBeforeLogin<T>(string path, string json, Func<T, bool> handler)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponse<T>(path, json, handler) { UseDefaultEncryption = true });

    private static bool OnClaimLevelUp(ClaimLevelupResponse reply)
    {
        // Stored before the cargo is checked, so a response without cargo still updates the last
        // claimed level, although the method then logs an error and returns false.
        PlayerWallet.Get()?.SetLastLevelClaimed(reply.lastLevelRewarded);
        if (reply.cargo_item == null)
        {
            Log.Error("ServerInterface.OnClaimLevelUp() Recieved null cargo result");
            return false;
        }

        CargoManager.SetCargoSequenceResults(reply.cargo_item, "levelup");
        return true;
    }
}
