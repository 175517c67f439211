using System.Globalization;
using System.Text.RegularExpressions;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>Finds what the running game holds or shows otherwise than after a new login of the same player.</summary>
internal sealed partial class LoginWatch(PlayHost host)
{
    /// <summary>In seconds; longer than the monkey's play in the tests, since a field that is new to the game may have to be ignored here.</summary>
    private const double INTERVAL = 250;

    /// <summary>In seconds; badges are refreshed in turn, and the last responses of a login arrive later than the first mode.</summary>
    private const double LONGEST_DELAY = 6;

    /// <summary>In seconds. Fractions belong to clocks, and those of crates have an allowance.</summary>
    private const double TOLERANCE = 90;

    private const string CLOCKS =
        @"\.(Next(Check|UpdateTime)|ResetTimerStartTime|Timestamp|ProductionTimer.*|ConstructionTimer|InjuredAt|AllianceJoinTime|DonationEndTimer)$";
    private const string ANIMATIONS = @"\.(Repair\w+|Damaged|HQScreenShown|ConstructionSiteRemovalTimer|ModelChangeTimer)$";
    private const string OTHER_PLAYERS = @"\.(AllianceMembers.*|UnknownMembers.*|Leaderboard\w+\[\w+\])$|^ChatWidget/";

    /// <summary>Values that the game derives, counts ahead of the server or fetches when a page needs them.</summary>
    private const string PROVISIONAL =
        @"\.(UncollectedProduction|ResourceCollectionMarkerHidden|RequestsThisSession.*|DonationsPerRequest.*|CurrentCharges|RemainingCharges|Rank|cur_day|Day"
        + @"|Items\[Pact_.*|IsLocal|storeitem_id|Booked.*|Consumed.*|CanSpendHardCurrency|LastBuyoutItemInfo.*|buyouts.*)$"
        + @"|\.Progress\[.*\]\.(EventID|EventInstanceID|UserID|Progression.*)$";

    private const string MOMENTARY_TEXTS =
        "Tooltip|^(ToastScreen|WorldUINotifications|BuildingBars|NonCombatHUD/(LowerRight/Right/New|Left/Mail/Badges))/";

    /// <summary>What a new day brings is sent within five minutes, or at a login.</summary>
    private static readonly TimeSpan s_NewDay = TimeSpan.FromMinutes(6);

    private double m_Elapsed;
    private double m_Calm;

    /// <summary>The player keeps still meanwhile, so that everything can be brought up to date.</summary>
    public bool IsWaiting => m_Calm > 0;

    /// <summary>Missions that have run out are only replaced when their page opens.</summary>
    private static bool IsQuiet =>
        GameFlowManager.GetMode() == GameMode.Base && ProgressWatch.IsFree && HudWatch.IsSettled && WalletWatch.IsSettled && !GameClientRPC.Instance!.IsBusy
        && PlayerBaseMoveManager.Instance?.SelectedBuilding == null && MissionManager.Get()?.GetDailyTimeRemaining() > 0;

    /// <summary>False for a while before midnight, too, since the login takes time.</summary>
    private bool IsWithinDay => (host.Now + s_NewDay).TimeOfDay > 2 * s_NewDay;

    private static object?[] Managers =>
    [
        PlayerWallet.Get(), CurrencyManager.Instance, PlayerData.GetPlayerBaseData(), MissionManager.Get(), AchievementManager.Get(), TipsManager.Get(),
        LoginRewardManager.Instance, MailManager.Instance, TutorialGiftManager.Instance, StoreScheduleManager.Instance,
        EventManager.Instance, EventProgressionManager.Instance, BuyoutGachaManager.Instance, BattleCargoManager.Instance, AllianceManager.Instance,
    ];

    /// <summary>Restarts the game from time to time.</summary>
    /// <param name="seconds">The time since the last check.</param>
    public void Check(double seconds)
    {
        if (!PlayHost.IsLoading)
            m_Elapsed += seconds;
        m_Calm = m_Elapsed > INTERVAL && IsWithinDay && IsQuiet ? m_Calm + seconds : 0;
        if (m_Calm < LONGEST_DELAY)
            return;
        m_Elapsed = m_Calm = 0;
        CompareWithLogin();
    }

    private void CompareWithLogin()
    {
        Dictionary<string, object> before = Read();

        // The weather doesn't change during the login, so an outage would never end.
        host.Line.Outage = Outage.None;
        host.Restart(TimeSpan.Zero);
        double calm = 0;
        host.RunUntil(() => (calm = PlayHost.IsLoading || GameClientRPC.Instance!.IsBusy ? 0 : calm + PlayHost.FRAME) > LONGEST_DELAY);
        Dictionary<string, object> after = Read();

        // A page that opens by itself covers the texts.
        string[] differences =
        [
            .. before.Keys.Union(after.Keys).Where(path => IsQuiet || !path.Contains('/'))
                .Select(path => (Path: path, Before: before.GetValueOrDefault(path), After: after.GetValueOrDefault(path)))
                .Where(static entry => !AreAlike(entry.Before, entry.After))
                .Select(static entry => string.Create(CultureInfo.InvariantCulture, $"{entry.Path}: {entry.Before ?? "-"}, now {entry.After ?? "-"}")),
        ];
        if (differences.Length > 0)
            throw new PlayFault($"A new login brings other data:\n{string.Join('\n', differences)}");
    }

    private static Dictionary<string, object> Read()
    {
        Dictionary<string, object> state = [];
        Regex times = Times();
        IEnumerable<(string, object)> texts = World.All<Text>().Select(text => (text.Object.Path, (object)times.Replace(text.Value, "")));
        foreach ((string path, object value) in Managers.OfType<object>().SelectMany(FieldReader.Read).Concat(texts))
        {
            if (!Ignored().IsMatch(path))
                state[path] = value;
        }

        return state;
    }

    private static bool AreAlike(object? before, object? after) =>
        before is float or double || after is float or double
            ? Math.Abs(Convert.ToDouble(before, CultureInfo.InvariantCulture) - Convert.ToDouble(after, CultureInfo.InvariantCulture)) < TOLERANCE
            : Equals(before, after);

    /// <summary>Durations in the player's language, and times of day.</summary>
    private static Regex Times()
    {
        const string NUMBER = @"\d+";
        string[] units = ["Days", "Hours", "Minutes", "WholeDays", "WholeHours", "WholeMinutes", "Seconds"];
        return new Regex(string.Join('|', units.Select(static unit => LocUtil.Localize($"Text_Time_{unit}", NUMBER, NUMBER)).Append(@"\d+:\d\d")));
    }

    [GeneratedRegex($"{CLOCKS}|{ANIMATIONS}|{OTHER_PLAYERS}|{PROVISIONAL}|{MOMENTARY_TEXTS}")]
    private static partial Regex Ignored();
}
