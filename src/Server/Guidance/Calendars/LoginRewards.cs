namespace Ironvale.Server;

/// <summary>Pays the unlocked days of the login calendars, in order.</summary>
internal sealed class LoginRewards(DesignTables tables, Calendars calendars, TaskBook tasks, Rewards rewards)
{
    /// <summary>Playing on past midnight counts as a login on the new day.</summary>
    [Handles(Routes.LOGIN_REWARD_GET_LIST)]
    public GetLoginRewardListResponse List(Request request)
    {
        calendars.NoteLogin(request.Player, request.Now);
        return new GetLoginRewardListResponse { login_rewards = Calendars.Describe(request.Player) };
    }

    /// <summary>The response is empty if no day can be claimed.</summary>
    [Handles(Routes.LOGIN_REWARD_COLLECT_REWARD)]
    public ClaimLoginRewardResponse Collect(Request request, ClaimLoginRewardRequest body)
    {
        Player player = request.Player;
        string name = body.calendarid;
        CargoOpenedResult? crate = null;
        if (player.Belongings.Calendars.TryGetValue(name, out CalendarProgress? progress)
            && progress.Claimed < progress.Day
            && tables.LoginCalendars.GetDaysForGroup(progress.Group)?.Find(day => day.Day == progress.Claimed + 1) is { } reward)
        {
            progress.Claimed++;
            tasks.Note(request, AchievableType.RewardCollect);
            crate = rewards.Pay(request, reward);
        }

        return new ClaimLoginRewardResponse { calendarid = name, cargo_item = crate ?? Loot.Nothing(player), cur = player.Wallet.Amounts };
    }
}
