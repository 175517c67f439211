namespace Ironvale.Rules;

/// <summary>A member of a squad that a battle provides or imposes.</summary>
[Sheet("CustomSquadData")]
public sealed class CustomSquadData : IDataDictItem<string>
{
    public string ID = "";
    public string CoreID = "";
    public string BonusType = "";
    [CardLink(CardKinds.Soldier, Required = true)] public string Unit = "";

    /// <summary>One-based; below 1 means any free slot, or the leader's slot for a leader.</summary>
    public int SlotID = -1;

    /// <summary>Below 1 means the highest level that the player's headquarters allows.</summary>
    public int Level = -1;
    public int Rank = -1;
    public string DeploymentType = "";
    public string RespawnType = "";

    public string GetID() => CoreID;
}
