namespace Ironvale.ContentBuild.Data;

/// <summary>Generates ability rows: a card's base abilities and those that its ranks add.</summary>
internal sealed class AbilityMaker(CardNumbers numbers, SheetSet sheets)
{
    /// <summary>The part of a card's name that its abilities and spells share.</summary>
    public static string WordOf(string cardName) => cardName[(cardName.LastIndexOf('_') + 1)..];

    public CardRow Start(string name, int level, Rarity rarity, string textKey)
    {
        var ability = new AbilityData { m_Rarity = rarity, m_TextName = textKey, m_TextDescription = textKey.Length > 0 ? textKey + "_Desc" : "" };
        ability.SetID(CardNames.FullName(name, level));
        return new CardRow(ability);
    }

    /// <summary>Gives an ability the numbers of the one it replaces.</summary>
    public void CopyNumbers(CardRow row, string from, CardLevel at) => numbers.Fill(row, from, at);

    public void Finish(CardRow row, CardLevel at)
    {
        numbers.Fill(row, row.Card.m_Name, at);
        sheets.Add((AbilityData)row.Card);
        sheets.AddNumbers("AbilityTunables", row.ToTuning());
    }
}
