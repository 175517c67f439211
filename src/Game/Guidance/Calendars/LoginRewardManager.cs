using Ironvale.Game.UI;
using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>Holds the player's progress in the login calendars and claims their days.</summary>
public sealed class LoginRewardManager
{
    private LoginRewardProgress[] m_ServerRewardData = [];

    static LoginRewardManager() => Host.OnReset(static () => Instance = new LoginRewardManager());

    public static LoginRewardManager Instance { get; private set; } = new();

    public static CalendarType GetCalendarType(string calendarId) =>
        calendarId == nameof(CalendarType.Weekly) ? CalendarType.Weekly : CalendarType.Monthly;

    /// <summary>Takes the records of the login response.</summary>
    public void Initialize(string loginRewardJson) =>
        m_ServerRewardData = (loginRewardJson.Length > 0 ? SafeDeserialize<LoginRewardProgress[]>(loginRewardJson) : null) ?? [];

    /// <summary>Takes freshly requested records and shows them.</summary>
    public void Initialize(LoginRewardProgress[] dataItems)
    {
        m_ServerRewardData = dataItems;
        NonCombatHud.Get()?.HideMost();
        ScreenManager.Get().OpenScreen(ScreenType.LoginReward);
    }

    public LoginRewardProgress? GetDataForCalendar(CalendarType type) =>
        Array.Find(m_ServerRewardData, progress => progress.calendarid == type.ToString());

    /// <summary>The first calendar with a day to claim, or null.</summary>
    public CalendarType? FindOpenCalendar() => Enum.GetValues<CalendarType>().Cast<CalendarType?>()
        .FirstOrDefault(type => GetDataForCalendar(type!.Value) is { } progress && progress.claimed_day < progress.cur_day);

    /// <summary>The server always pays the oldest unclaimed day, so that must be the one passed here.</summary>
    public void ClaimReward(LoginCalendarGroupDay info, LoginRewardProgress progress)
    {
        bool isCargo = false;
        if (info.GetRewardCurrencyType() is not CurrencyType.None and var currency)
        {
            CurrencyManager.Instance.AddCurrency(currency, info.m_CurrencyRewards[(int)currency], CurrencySource.daily_login_reward);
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

    public static void OnCargoSequenceFinished()
    {
        PlayerInfoScreen.Get()?.CheckLevel();
        ScreenManager.Get().OpenScreen(ScreenType.LoginReward);
    }
}
