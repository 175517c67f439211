/*
 * Describes one PvE battle as a row of design data, keyed by m_ID: who defends, where it is
 * fought, which dialogues and squad belong to it and what it offers. The linked fields hold ids of
 * rows in other tables, not the rows themselves. GetStolenResources translates a currency into one
 * of the content columns.
 */
namespace Ironvale.Rules;

/// <summary>A PvE battle.</summary>
[Sheet("PvEBattles")]
public sealed class PveMapData : IDataDictItem<string>
{
    public string m_ID = "";

    /// <summary>The progress key that counts the best stars; 0 for none.</summary>
    public int m_CompleteID;

    /// <summary>The defending faction.</summary>
    public Faction m_Faction;
    public PveMapType m_Type;
    public MovementElement m_MapElement = MovementElement.Both;
    public string m_MapID = "";
    [SceneName]
    public string m_MapScene = "";
    [CardLink(CardKinds.Soldier)] public string m_CampaignHero = "";
    public int m_RequiredCompleteID;
    [LinksTo<MapNodeData>] public string m_NodeID = "";

    /// <summary>Level of the enemy headquarters.</summary>
    public int m_Level;
    public int m_VP;
    public int m_VictoryVPAward;
    public int m_DefeatVPLoss;
    /// <summary>
    /// GetStolenResources has no case for this value, so it never appears in the loot that method
    /// returns.
    /// </summary>
    public int m_GemContentValue;
    public int m_MetalContentValue;
    public int m_OilContentValue;
    /// <summary>
    /// Counts as Gold: GetStolenResources returns it for CurrencyType.Gold.
    /// </summary>
    public int m_IntelContentValue;
    [LinksTo<DialogueData>] public string m_WorldMapDialogueCoreID = "";
    [LinksTo<DialogueData>] public string m_PreBattleDialogueCoreID = "";
    [LinksTo<DialogueData>] public string m_PostBattleDialogueCoreID = "";
    [LinksTo<DialogueData>] public string m_BaseDialogueCoreID = "";
    public int m_BaseDialogueCompleteKey;
    public int m_WorldMapDialogueCompleteKey;
    [TextKey] public string m_TextName = "";
    [TextKey] public string m_TextDescription = "";
    [LinksTo<CustomSquadData>] public string m_CustomSquadCoreID = "";

    public string GetID() => m_ID;

    /// <summary>
    /// Changes this row object itself, so everyone who holds the same row sees the new key.
    /// </summary>
    public void SetTextName(string key) => m_TextName = key;

    public void SetTextDescription(string key) => m_TextDescription = key;

    /// <summary>The loot of a currency that the battle offers.</summary>
    public int GetStolenResources(CurrencyType currency) => currency switch
    {
        CurrencyType.Gold => m_IntelContentValue,
        CurrencyType.Oil => m_OilContentValue,
        CurrencyType.Metal => m_MetalContentValue,
        _ => 0,
    };
}
