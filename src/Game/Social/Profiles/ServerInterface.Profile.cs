namespace Ironvale.Game;

/// <summary>The player's name, region, linked accounts, and the rewards of levels and calendars.</summary>
public sealed partial class ServerInterface
{
    public static void ChangeName(string name, Func<NameChangeResonse, bool> callback) =>
        Ask("/user/setUsername", Body(("newName", name)), callback);

    public static void ClaimLevelup() => Ask<ClaimLevelupResponse>("/user/collect_levelup_reward", "", OnClaimLevelUp);

    public static void GetLoginRewardList() => Ask<GetLoginRewardListResponse>("/login_reward/get_list", "", OnGetLoginRewardList);

    public static void ClaimLoginReward(CalendarType calendarType, bool isCargo) => Ask<bool, ClaimLoginRewardResponse>(
        "/login_reward/collect_reward", Body(("calendarid", calendarType.ToString())), isCargo, OnClaimLoginReward);

    public static void UpdateRegion(string region) => Ask("/user/updateRegion", Body(("region", region)));

    public static void SetSavedSocialLinkForBrask(string platform, string platformID, string userID, string password) => AskBeforeLogin(
        "/social_link/set",
        Body(("platform", platform), ("platform_id", platformID), ("userid", userID), ("password", password)),
        static (SocialLinkResponse reply) =>
        {
            AccountsManager.Instance?.OnServerLinkComplete(reply);
            return true;
        });

    public static void GetSavedSocialLinkForBrask(string platform, string platformID, Func<SocialLinkResponse, bool> callback) =>
        AskBeforeLogin("/social_link/get", Body(("platform", platform), ("platform_id", platformID)), callback);

    /// <summary>These requests settle which account plays, so there may be no session yet.</summary>
    private static void AskBeforeLogin<T>(string path, string json, Func<T, bool> handler)
        where T : BaseServerResponse =>
        Ask(new RPCRequestResponse<T>(path, json, handler) { UseDefaultEncryption = true });

    private static bool OnClaimLevelUp(ClaimLevelupResponse reply)
    {
        PlayerWallet.Get()?.SetLastLevelClaimed(reply.lastLevelRewarded);
        if (reply.cargo_item == null)
        {
            Log.Error("ServerInterface.OnClaimLevelUp() Recieved null cargo result");
            return false;
        }

        Features.Cargo?.SetCargoSequenceResults(reply.cargo_item, "levelup", CargoPresentationType.Normal, null, LootCargo.CargoState.Closed);
        return true;
    }

    private static bool OnGetLoginRewardList(GetLoginRewardListResponse reply)
    {
        if (reply.login_rewards == null)
        {
            Log.Error("the login reward data from the server is null");
            return false;
        }

        Features.LoginRewards?.Initialize(reply.login_rewards);
        return true;
    }

    private static bool OnClaimLoginReward(bool isCargo, ClaimLoginRewardResponse reply)
    {
        if (!isCargo)
            return true;
        if (reply.cargo_item == null)
        {
            Log.Error("ServerInterface.OnClaimLoginReward() Expected this response to contain a cargo result");
            return false;
        }

        Features.Cargo?.SetCargoSequenceResults(reply.cargo_item, "login", CargoPresentationType.Normal, null, LootCargo.CargoState.Closed);
        return true;
    }

    public class NameChangeResonse : BaseServerResponse
    {
        public bool name_accepted;
    }

    public class ClaimLevelupResponse : BaseServerResponse
    {
        public int lastLevelRewarded;
        public LootCargo.CargoOpenedResult? cargo_item;
        public long[]? cur;
    }

    public class GetLoginRewardListResponse : BaseServerResponse
    {
        public LoginRewardProgress[]? login_rewards;
    }

    /// <summary>How far a player has come in one login calendar.</summary>
    public class LoginRewardProgress
    {
        public string calendarid = "";
        public int cur_day;
        public int claimed_day;
        public string groupid = "";
        public int group_order;
        public int ts;
        public int elapsed_time;
    }

    public class ClaimLoginRewardResponse : BaseServerResponse
    {
        public string? calendarid;
        public LootCargo.CargoOpenedResult? cargo_item;
        public long[]? cur;
    }

    /// <summary>The game account that an outside account leads to. Never log it.</summary>
    public class SocialLinkResponse : BaseServerResponse
    {
        public string? userid;
        public string? password;
        public string? username;
        public int level;
        public string? error;
        public bool bigBattleComplete;
    }
}
