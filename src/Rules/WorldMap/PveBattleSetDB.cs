namespace Ironvale.Rules;

/// <summary>Which battle a map node offers at which headquarters level.</summary>
public sealed class PveBattleSetDB : DataBase<PveBattleSet, string>
{
    private ILookup<string, PveBattleSet> m_ByCoreID = null!;

    public PveBattleSet[] ByCoreID(string coreID) => [.. m_ByCoreID[coreID]];

    protected override void OnAllSheetsLoaded() => m_ByCoreID = GetValues().ToLookup(row => row.CoreID);
}
