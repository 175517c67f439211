namespace Ironvale.Rules;

/// <summary>The days of the calendars.</summary>
public sealed class LoginCalendarGroupDayDB : DataBase<LoginCalendarGroupDay, string>
{
    private Dictionary<string, List<LoginCalendarGroupDay>> m_DataByGroup = [];

    public List<LoginCalendarGroupDay>? GetDaysForGroup(string groupId) => m_DataByGroup.GetValueOrDefault(groupId);

    /// <summary>The names of all calendars, in sheet order.</summary>
    public IEnumerable<string> GetGroups() => m_DataByGroup.Keys;

    protected override void OnAllSheetsLoaded() =>
        m_DataByGroup = GetValues().GroupBy(row => row.GroupID).ToDictionary(days => days.Key, days => days.ToList());
}
