using Ironvale.Game.UI;
using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>Holds the player's progress in the login calendars and claims their days.</summary>
public sealed class LoginRewardManager
{
    /// <summary>By then a new player knows their base.</summary>
    private const int FIRST_DAY_LEVEL = 4;

    private LoginRewardProgress[] m_ServerRewardData = [];
    private DateTime m_Day;
    private DateTime m_RequestedDay;

    static LoginRewardManager() => Host.OnReset(static () => Instance = new LoginRewardManager());

    public static LoginRewardManager Instance { get; private set; } = new();

    /// <summary>True if a new day has begun since the records were sent.</summary>
    public bool IsOutdated => ServerTime.UtcNow.Date > m_Day;

    /// <summary>
    /// True if the calendars should open by themselves. They reward coming back, so on the first day they leave a new player alone for the
    /// first levels.
    /// </summary>
    public bool IsDue => FindOpenCalendar() != null
        && (Array.Exists(m_ServerRewardData, static progress => progress.cur_day > 1) || PlayerWallet.Get()!.GetPlayerLevel() >= FIRST_DAY_LEVEL);

    /// <summary>Requests the records once a day has begun that they don't cover.</summary>
    /// <returns>False if they are up to date.</returns>
    public bool Refresh()
    {
        if (!IsOutdated)
            return false;
        if (m_RequestedDay == ServerTime.UtcNow.Date)
            return true;
        m_RequestedDay = ServerTime.UtcNow.Date;
        GetLoginRewardList();
        return true;
    }

    public static CalendarType GetCalendarType(string calendarId) =>
        calendarId == nameof(CalendarType.Weekly) ? CalendarType.Weekly : CalendarType.Monthly;

    /// <summary>Takes the records of the login response.</summary>
    public void Initialize(string loginRewardJson) =>
        Take((loginRewardJson.Length > 0 ? SafeDeserialize<LoginRewardProgress[]>(loginRewardJson) : null) ?? []);

    /// <summary>
    /// Takes freshly requested records, and shows them if a day can be claimed. Days that were claimed since the request stay claimed.
    /// </summary>
    public void Initialize(LoginRewardProgress[] dataItems)
    {
        foreach (LoginRewardProgress progress in dataItems)
        {
            if (GetDataForCalendar(GetCalendarType(progress.calendarid)) is { } known && known.cur_day <= progress.cur_day)
                progress.claimed_day = Math.Max(progress.claimed_day, known.claimed_day);
        }

        Take(dataItems);
        if (LoginRewardScreen.Get() is { } screen && screen.IsOpen())
            screen.UpdateGrids();
        else if (Modes.Current == GameMode.Base && FindOpenCalendar() != null)
            ScreenManager.Get().EnqueueScreen(ScreenType.LoginReward);
    }

    public LoginRewardProgress? GetDataForCalendar(CalendarType type) =>
        Array.Find(m_ServerRewardData, progress => progress.calendarid == type.ToString());

    /// <summary>The first calendar with a day to claim, or null.</summary>
    public CalendarType? FindOpenCalendar() => Enum.GetValues<CalendarType>().Cast<CalendarType?>()
        .FirstOrDefault(type => GetDataForCalendar(type!.Value) is { } progress && progress.claimed_day < progress.cur_day);

    /// <summary>
    /// The server always pays the oldest unclaimed day, so that must be the one passed here. Only crates with more than a fixed amount of
    /// one currency are worth an opening.
    /// </summary>
    public void ClaimReward(LoginCalendarGroupDay info, LoginRewardProgress progress)
    {
        bool isCargo = false;
        if (info.GetCurrency() is var (currency, amount))
        {
            CurrencyManager.Instance.AddCurrency(currency, amount, CurrencySource.daily_login_reward);
        }
        else if (info.ItemRewardID.Length > 0)
        {
            PlayerWallet.Get()!.GetItems().Add(info.ItemRewardID, info.ItemRewardCount, "login");
        }
        else if (info.RewardCargoID.Length > 0)
        {
            CargoManager.StartCargoSequence(info.RewardCargoID, OnCargoSequenceFinished);
            isCargo = true;
        }

        CalendarType type = GetCalendarType(progress.calendarid);
        ClaimLoginReward(type, isCargo);
        GetDataForCalendar(type)?.claimed_day += 1;
    }

    public void OnCargoSequenceFinished()
    {
        PlayerInfoScreen.Get()?.CheckLevel();
        if (FindOpenCalendar() != null || LoginRewardScreen.Get()?.IsLeaving == false)
            ScreenManager.Get().OpenScreen(ScreenType.LoginReward);
    }

    private void Take(LoginRewardProgress[] records)
    {
        m_ServerRewardData = records;
        m_Day = ServerTime.UtcNow.Date;
    }
}
