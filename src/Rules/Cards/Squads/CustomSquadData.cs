namespace Ironvale.Rules;

/// <summary>A member of a squad that a battle lends or imposes.</summary>
[Sheet("CustomSquadData")]
public sealed class CustomSquadData : IDataDictItem<string>
{
    public string ID = "";
    public string CoreID = "";
    public string BonusType = "";
    [CardLink(CardKinds.Soldier, Required = true)] public string Unit = "";

    /// <summary>From 1; below 1 any free slot, the leader's for a leader.</summary>
    public int SlotID = -1;

    /// <summary>Below 1 the highest level that the player's headquarters allows.</summary>
    public int Level = -1;
    public int Rank = -1;
    public string DeploymentType = "";
    public string RespawnType = "";

    public string GetID() => CoreID;
}
