namespace Ironvale.Game;

/// <summary>A card by its name, as templates refer to it: written as a plain text.</summary>
public sealed class UnitID : IAuthoredValue
{
    [Authored] private string m_Name = "";
    private int m_ID = CardData.INVALID_ID;

    public string GetName() => m_Name;

    public void SetName(string name)
    {
        m_Name = name;
        m_ID = CardData.INVALID_ID;
    }

    public int GetID()
    {
        if (m_ID == CardData.INVALID_ID)
            m_ID = NameId.Of(m_Name);
        return m_ID;
    }

    public override string ToString() => $"{m_Name} ({GetID()})";

    void IAuthoredValue.Read(ContentNode value) => SetName(value.AsText());
}
