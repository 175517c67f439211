namespace Ironvale.Rules;

/// <summary>Which battle a set offers for a range of headquarters levels.</summary>
[Sheet("PveBattleSet")]
public sealed class PveBattleSet : IDataDictItem<string>
{
    public string ID = "";
    public string CoreID = "";
    public int MinHqLevel;
    public int MaxHqLevel;
    [LinksTo<PveMapData>(Required = true)] public string PveBattleID = "";

    public string GetID() => ID;
}
