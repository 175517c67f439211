namespace Ironvale.Messages;

/// <summary>All that the game needs to know about its player. Never log it.</summary>
public class UserLoginResponse : BaseServerResponse
{
    public string? sessionID;
    public string? new_encryption_key;
    public long serverTime;
    public PlayerUpdate? user;
    public LoginRewardProgress[]? login_rewards;

    /// <summary>Ids of buildings that raids have damaged.</summary>
    public int[]? pvpDestroyedBuildings;
    public AllianceInfoResponse? alliance;
    public PubNubInfo? pubnub_info;
}
