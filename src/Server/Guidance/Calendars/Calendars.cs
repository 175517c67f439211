/*
 * Keeps one progress record per calendar name in the player's belongings. Begin creates the
 * records; NoteLogin then moves each at most once per day, raising Day, the highest day that may
 * be claimed, while Claimed counts the days already paid.
 */
namespace Ironvale.Server;

/// <summary>The login calendars: each day with a login unlocks one more day to claim.</summary>
internal sealed class Calendars(DesignTables tables)
{
    private static readonly string[] s_Names = ["Monthly", "Weekly"];

    public void Begin(Player player, long now)
    {
        foreach (string name in s_Names)
            player.Belongings.Calendars.Add(name, new CalendarProgress { Group = GetGroupAfter(name, ""), LastLogin = now / Durations.DAY });
    }

    public void NoteLogin(Player player, long now)
    {
        foreach ((string name, CalendarProgress progress) in player.Belongings.Calendars)
        {
            // LastLogin is a day number, so repeated calls on one day change nothing, and several
            // missed days still unlock only one.
            if (progress.LastLogin >= now / Durations.DAY)
                continue;

            progress.LastLogin = now / Durations.DAY;
            // A group without days counts as 0, so it is finished at once and the calendar moves
            // on.
            int days = tables.LoginCalendars.GetDaysForGroup(progress.Group)?.Count ?? 0;
            if (progress.Claimed >= days)
            {
                progress.Group = GetGroupAfter(name, progress.Group);
                progress.Day = 1;
                progress.Claimed = 0;
            }
            else
            {
                progress.Day = Math.Min(progress.Day + 1, days);
            }
        }
    }

    public static LoginRewardProgress[] Describe(Player player) =>
        [.. player.Belongings.Calendars.Select(calendar => Records.Of(calendar.Key, calendar.Value))];

    /// <summary>A calendar's groups are prefixed with its name and follow each other in a cycle.</summary>
    private string GetGroupAfter(string calendar, string group)
    {
        string[] groups = [.. tables.LoginCalendars.GetGroups().Where(id => id.StartsWith(calendar, StringComparison.Ordinal))];
        // IndexOf gives -1 for an empty or unknown group, which selects index 0; after the last
        // group, the remainder wraps to the first.
        return groups.Length == 0 ? calendar : groups[(Array.IndexOf(groups, group) + 1) % groups.Length];
    }
}
