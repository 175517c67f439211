namespace Ironvale.Game;

/// <summary>A reference to a card by its name, written in content as a plain string.</summary>
public sealed class DataID : IAuthoredValue
{
    [Authored] private string m_Name = "";
    [Authored] private int m_ID = CardData.INVALID_ID;

    public DataID()
    {
    }

    public DataID(string name) => Set(name);

    public string Name => m_Name;

    public int ID => m_ID;

    public bool IsValid => m_ID != CardData.INVALID_ID;

    public override string ToString() => m_Name;

    void IAuthoredValue.Read(ContentNode value) => Set(value.AsText());

    private void Set(string name)
    {
        m_Name = name;
        m_ID = name.Length == 0 ? CardData.INVALID_ID : NameId.Of(name);
    }
}
