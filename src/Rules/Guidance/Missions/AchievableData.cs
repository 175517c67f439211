namespace Ironvale.Rules;

/// <summary>A task: a kind of action, the required count, and the reward.</summary>
public abstract class AchievableData : TaskReward
{
    public AchievableType Type;
    public int PlayerLevelMin = 1;

    /// <summary>The task of the same kind that must be claimed before this one appears.</summary>
    public string RequiredID = "";
    [SpriteName] public string ItemImageSprite = "";
    [SpriteName] public string CompleteItemImageSprite = "";
    public int Int1 = -1;
    public int Int2 = -1;
    public Faction Faction1;
    public Faction Faction2;
    public int Priority;
    public bool IsExclusive = true;
    [LinksTo<GoToData>] public string GoToID = "";

    /// <summary>A card's core name, a faction or a map node that filters the action.</summary>
    public string m_Str1 = "";
    public string m_Str2 = "";
    public int Val1;
    public int m_CardID1 = CardData.INVALID_ID;
    public int m_CardID2 = CardData.INVALID_ID;
    [TextKey(Arguments = 1)] public string m_TextName = "";
    [TextKey(Arguments = 1)] public string m_TextDescription = "";

    [Column("m_Str1")]
    public void SetStr1(string text)
    {
        m_Str1 = text;
        if (text.Length > 0)
            (m_CardID1, Faction1) = ReadParameter(text);
    }

    [Column("m_Str2")]
    public void SetStr2(string text)
    {
        m_Str2 = text;
        if (text.Length > 0)
            (m_CardID2, Faction2) = ReadParameter(text);
    }

    private static (int, Faction) ReadParameter(string text) =>
        (NameId.Of(text), Enum.TryParse(text, out Faction faction) ? faction : Faction.None);
}
