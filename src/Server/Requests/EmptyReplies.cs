namespace Ironvale.Server;

/// <summary>
/// Valid replies with nothing in them, for paths that no feature answers yet: the game reads them as "there is
/// none of this" and goes on.
/// </summary>
internal static class EmptyReplies
{
    private static readonly object[] s_None = [];

    public static IReadOnlyDictionary<string, Func<Request, object?>> All { get; } = new Dictionary<string, Func<Request, object?>>
    {
        ["/pvp/startPVP"] = _ => new { pvpID = 0 },
        ["/pvp/finishPVP"] = AnswerBattle,
        ["/replay/upload"] = _ => new { replay_id = 0, filename = "", msgNum = 0 },
        ["/replay/download"] = request => new
        {
            replay_id = request.Body.Text("replay_id"),
            attacker_userid = request.Body.Text("attacker_userid"),
            url = "",
            replay_version = "none",
        },

        ["/news/get"] = _ => new { featureNews = s_None, news = s_None },

        ["/event/getSurvivalState"] = _ => new { survivalState = new { } },
    };

    private static object AnswerBattle(Request request) => new
    {
        rewards = new { },
        cur = request.Player.Wallet.Amounts,
        totalTrophies = Records.Trophies(request.Player),
        giveCargoReward = false,
        battle_cargo = Records.Of(request.Player.Played.Cargo),
        replay_id = -1,
    };
}
