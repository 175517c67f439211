/*
 * Indexes the survival maps by event after loading. An event without a map gives an empty array,
 * not null.
 */
namespace Ironvale.Rules;

/// <summary>The survival maps of the events.</summary>
public sealed class SurvivalComponentDB : DataBase<SurvivalComponent, string>
{
    private ILookup<string, SurvivalComponent> m_ByEventID = null!;

    public SurvivalComponent[] ByEventID(string eventID) => [.. m_ByEventID[eventID]];

    protected override void OnAllSheetsLoaded() => m_ByEventID = GetValues().ToLookup(row => row.EventID);
}
