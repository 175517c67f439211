namespace Ironvale.Game.UI;

/// <summary>Formatting of durations, amounts and rewards, and whether any menu is open.</summary>
public static partial class Util
{
    /// <summary>True while a crate is being opened, the game waits for the server or an answer, or a screen is on the stack.</summary>
    public static bool IsAnyMenuOpen() =>
        ScreenManager.IsCrateOpening()
        || ConfirmationScreen.Instance is { Object.ActiveInTree: true }
        || LoadingScreenManager.Instance is { IsOverlayActive: true }
        || ScreenManager.Get().IsScreenOpen(ScreenType.UnitCollectionRoom)
        || ScreenManager.Get().IsStackInUse();

    public static bool IsAnyMenuOpenOrQueued() => IsAnyMenuOpen() || ScreenManager.Get().GetQueueCount() > 0;

    /// <summary>Formats the two largest units of a duration.</summary>
    public static string SecondsToString(float time) => time switch
    {
        > ServerTime.SECONDS_PER_DAY => SecondsToStringDays(time),
        > ServerTime.SECONDS_PER_HOUR => SecondsToStringHours(time),
        > ServerTime.SECONDS_PER_MINUTE => SecondsToStringMinutes(time),
        _ => SecondsToStringSeconds(time),
    };

    public static string SecondsToStringDays(float time) =>
        LocUtil.Localize("Text_Time_Days", Whole(time) / 86400, Whole(time) / 3600 % 24);

    public static string SecondsToStringHours(float time) =>
        LocUtil.Localize("Text_Time_Hours", Whole(time) / 3600, Whole(time) / 60 % 60);

    public static string SecondsToStringMinutes(float time) =>
        LocUtil.Localize("Text_Time_Minutes", Whole(time) / 60, Whole(time) % 60);

    public static string SecondsToStringSeconds(float time) => LocUtil.Localize("Text_Time_Seconds", Whole(time));

    /// <summary>Formats how long ago a server time was.</summary>
    public static string AgeToString(DateTime time) => AgeToString((long)(ServerTime.UtcNow - time).TotalSeconds);

    /// <summary>Formats how long ago something was, in its largest unit.</summary>
    public static string AgeToString(long seconds) => LocUtil.Localize("Text_Alliance_DonationTimeRemaining", seconds switch
    {
        < ServerTime.SECONDS_PER_MINUTE => LocUtil.Localize("Text_Time_Seconds", Math.Max(seconds, 0)),
        < ServerTime.SECONDS_PER_HOUR => LocUtil.Localize("Text_Time_WholeMinutes", seconds / ServerTime.SECONDS_PER_MINUTE),
        < ServerTime.SECONDS_PER_DAY => LocUtil.Localize("Text_Time_WholeHours", seconds / ServerTime.SECONDS_PER_HOUR),
        _ => LocUtil.Localize("Text_Time_WholeDays", seconds / ServerTime.SECONDS_PER_DAY),
    });

    /// <summary>Without seconds.</summary>
    public static string SecondsToDayHrMin(float time) => Whole(time) switch
    {
        >= ServerTime.SECONDS_PER_DAY => SecondsToStringDays(time),
        >= ServerTime.SECONDS_PER_HOUR => SecondsToStringHours(time),
        int seconds => LocUtil.Localize("Text_Time_WholeMinutes", seconds / 60),
    };

    public static string MinutesToString(float minutes) => SecondsToString(minutes * 60);

    /// <summary>Formats a build time; seconds are only shown below one minute.</summary>
    public static string BuildTimeToString(float minutes) => minutes < 1 ? MinutesToString(minutes) : SecondsToDayHrMin(minutes * 60);

    /// <param name="shortest">The smallest number to be shortened, such as to "12.5K".</param>
    public static string LargeNumberToString(int number, int shortest = 10_001) => number switch
    {
        > 1_000_000 => (number / 1_000_000f).ToString("0.#", NumberFormat.Spaced) + "Mil",
        _ when number < shortest => Core.Util.FormatNumber(number),
        _ => (number / 1000f).ToString("0.#", NumberFormat.Spaced) + "K",
    };

    public static string ResourceQuantity(long quantity) => NumberFormat.Times(quantity);

    /// <summary>Formats a part and its whole, such as "1 200/3 000".</summary>
    public static string ShareToString(long amount, long total) => $"{Core.Util.FormatNumber(amount)}/{Core.Util.FormatNumber(total)}";

    /// <summary>The name of the language at an index of the language list.</summary>
    public static string IntToLanguageString(int language) => LocUtil.GetLanguageForCode(LocUtil.LanguageIndexToCode(language) ?? "");

    private static int Whole(float time) => (int)MathF.Floor(time);
}
