/*
 * Builds the HUD part of a matrix cell's report from the open HUD screens, the currency bars and
 * the collection markers, in that order, leaving out whatever isn't shown.
 */
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>What is shown around the open pages, in one line.</summary>
internal static class HudLine
{
    private static readonly ScreenType[] s_Parts = [ScreenType.NonCombatHUD, ScreenType.PlayerInfo, ScreenType.ChatWidget];

    public static string Describe()
    {
        if (PlayHost.IsLoading)
            return "";
        IEnumerable<string> parts = s_Parts.Where(ScreenManager.Get().IsScreenOpen).Select(static type => type.ToString());
        string[] markers = WorldUINotificationManager.Get()?.ResourceCollectionMarkerParent?.Object.Active == true ? ["markers"] : [];
        return string.Join(' ', [.. parts, .. DescribeBars(), .. markers]);
    }

    private static IEnumerable<string> DescribeBars()
    {
        if (ResourceCanvas.Get() is not { } bars || !bars.IsOpen())
            return [];
        // Distinct is needed because GetValues repeats a value for each enum name that shares it.
        IEnumerable<CurrencyType> shown = Enum.GetValues<CurrencyType>().Distinct().Where(type => bars.GetVisibleBar(type) != null);
        string[] shift = bars.IsTimeWarped() ? ["shifted"] : [];
        // Layout and bars form one word, then comes the depth; with no bar visible the brackets
        // stay empty.
        return [$"{bars.CurrentLayout}({string.Join(',', shown)})", $"{bars.Depth}", .. shift];
    }
}
