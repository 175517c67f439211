/*
 * Describes one spoken line with both speakers, their expressions and the side that talks.
 * DialogueDB joins the rows that share a core ID into a conversation.
 */
namespace Ironvale.Rules;

/// <summary>One line of a conversation; the lines play in the order of the sheet.</summary>
[Sheet(JSON_NAME)]
public sealed class DialogueData : IDataDictItem<string>
{
    public const string JSON_NAME = "DialogueData";

    /// <summary>
    /// Identifies the single line, whereas m_DialogueCoreID is shared by all lines of a
    /// conversation.
    /// </summary>
    public string m_DialogueID = "";
    public string m_DialogueCoreID = "";
    public int m_DialogueStepIndex;
    public ConvoExpression m_LeftUnitExpression;
    public ConvoExpression m_RightUnitExpression;
    [CardLink(CardKinds.Soldier)] public string m_LeftUnitCoreID = "";
    [CardLink(CardKinds.Soldier)] public string m_RightUnitCoreID = "";
    public ConvoTextLocation m_TextLocation;
    [TextKey] public string m_TextConvoLocKey = "";
    /// <summary>
    /// The default of -1 keeps an unset value distinct from a timeout of zero.
    /// </summary>
    public float m_TimeOut = -1;
    [CardLink(CardKinds.Building)] public string m_HighlightBuildingName = "";
    public ConvoMaterial m_SpecialMaterial;

    public string GetID() => m_DialogueID;
}
