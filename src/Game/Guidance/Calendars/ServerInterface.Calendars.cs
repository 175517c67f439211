/*
 * Requests the login calendars and claims their days. Each request names its reply handler, which
 * returns false after logging when the part of the reply it needs is missing.
 */
namespace Ironvale.Game;

/// <summary>Login calendars.</summary>
public sealed partial class ServerInterface
{
    public static void GetLoginRewardList() => Send<GetLoginRewardListResponse>(Routes.LOGIN_REWARD_GET_LIST, "", OnGetLoginRewardList);

    /// <summary>
    /// The request carries only the calendar's name, not the day. isCargo stays on the client and
    /// is handed to the reply handler, which uses it to tell a crate from other rewards.
    /// </summary>
    public static void ClaimLoginReward(CalendarType calendarType, bool isCargo) => Send<bool, ClaimLoginRewardResponse>(
        Routes.LOGIN_REWARD_COLLECT_REWARD, BuildJson(new ClaimLoginRewardRequest { calendarid = calendarType.ToString() }), isCargo, OnClaimLoginReward);

    private static bool OnGetLoginRewardList(GetLoginRewardListResponse reply)
    {
        if (reply.login_rewards == null)
        {
            Log.Error("the login reward data from the server is null");
            return false;
        }

        LoginRewardManager.Instance.Initialize(reply.login_rewards);
        return true;
    }

    private static bool OnClaimLoginReward(bool isCargo, ClaimLoginRewardResponse reply)
    {
        if (!isCargo)
        {
            // A reward without a crate needs only its booking confirmed, and the achievements are
            // then requested again.
            ConfirmBooking(reply.cur);
            GetAchievementList();
            return true;
        }

        if (reply.cargo_item == null)
        {
            Log.Error("ServerInterface.OnClaimLoginReward() Expected this response to contain a cargo result");
            return false;
        }

        CargoManager.SetCargoSequenceResults(reply.cargo_item, "login");
        return true;
    }
}
