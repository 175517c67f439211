using System.Globalization;

namespace Ironvale.ContentBuild.Data;

/// <summary>Accumulates one level of an ability or spell: its row, its tunables and the stat lines on its card.</summary>
internal sealed class CardRow(CardData card)
{
    private const int STAT_LINES = 4;

    private readonly List<string> m_Columns = [];
    private readonly List<string> m_Cells = [];
    private int m_Lines;

    public CardData Card => card;

    public void Set(string column, string cell)
    {
        m_Columns.Add(column);
        m_Cells.Add(cell);
    }

    public void Set(string column, double number) => Set(column, number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Adds a stat line to the card if a slot is free.</summary>
    public void Show(SpellStat stat, double value, string format)
    {
        if (m_Lines == STAT_LINES)
            return;

        m_Lines++;
        bool ability = card is AbilityData;
        SetField("m_TextInfoName", ability ? "Text_ENUM_" + stat : stat);
        SetField("m_TextInfoValue", Shorten(Math.Abs(value)));
        SetField("m_StatFormat", format.Length > 0 ? format : "AsNumber");
    }

    public TuningData ToTuning() => new() { FullName = card.m_FullName, Columns = [.. m_Columns], Cells = [.. m_Cells] };

    private void SetField(string name, object value) =>
        card.GetType().GetField(name + m_Lines.ToString(CultureInfo.InvariantCulture))!.SetValue(card, value);

    private static string Shorten(double value)
    {
        int decimals = value switch
        {
            >= 20 => 0,
            >= 4 => 1,
            _ => 2,
        };
        return Growth.Round(value, decimals).ToString(CultureInfo.InvariantCulture);
    }
}
