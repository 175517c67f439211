using Microsoft.Extensions.DependencyInjection;

namespace Ironvale.Server;

internal sealed partial class Gateway
{
    /// <summary>What the game requests until the player sees their base.</summary>
    private static readonly string[] s_AtLogin =
    [
        Routes.INVASION_GET_BATTLE_CARGO, Routes.MAIL_GET_MAILS, Routes.NEWS_GET, Routes.STORE_GET_LIST, Routes.EVENT_GET_PROGRESSION,
        Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS, Routes.ADS_GET_LIST, Routes.EVENT_GET_SURVIVAL_STATE, Routes.BUYOUT_GET_LIST,
        Routes.MISSION_GET_LIST, Routes.ACHIEVEMENT_GET_LIST, Routes.USER_BASE_PROCESS_STOLEN_RESOURCE,
    ];

    /// <summary>
    /// Handles the last player's login once and rolls it back. The first request of each kind takes many times as long as the next, since
    /// its code is compiled and its statements are prepared; on a player's own server this happens while the title is shown.
    /// </summary>
    public Task Rehearse(IServiceProvider services) => ledger.Run(data =>
    {
        if (data.First<string>("select userid from session order by last_used desc limit 1") is not { } userId)
            return;

        var login = ActivatorUtilities.CreateInstance<Login>(services);
        UserLoginResponse session = login.Enter(data, PlayerStore.Load(data, userId)!, "");
        Reply.Write(session);
        var exchange = new Exchange { Key = options.Key == null ? null : session.new_encryption_key };
        string? runningEvent = services.GetRequiredService<EventScores>().GetRunning(clock.Now).FirstOrDefault()?.InstanceID;
        foreach ((int i, string path) in s_AtLogin.Index())
        {
            string body = exchange.Write($$"""{ "{{GameWire.MESSAGE_NUMBER}}": {{i}}, "lang_tag": "en", "eventInstanceID": "{{runningEvent}}" }""");
            HandleForPlayer(data, exchange, path, session.sessionID!, new Form(body, Languages.ENGLISH, null), null, router.Find(path)!);
        }

        throw new OperationCanceledException("This was only a rehearsal");
    });
}
