/*
 * Indexes the progression tracks by event after loading. An event without tracks gives an empty
 * array, and each call builds a new one.
 */
namespace Ironvale.Rules;

/// <summary>The tracks of the events.</summary>
public sealed class ProgressionComponentDB : DataBase<ProgressionComponent, string>
{
    private ILookup<string, ProgressionComponent> m_ByEventID = null!;

    public ProgressionComponent[] ByEventID(string eventID) => [.. m_ByEventID[eventID]];

    protected override void OnAllSheetsLoaded() => m_ByEventID = GetValues().ToLookup(row => row.EventID);
}
