using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Ironvale.ContentBuild.Data;

/// <summary>
/// Builds the JSON of a generated asset from the values of unit files, with their shorthands expanded for one card. Values
/// from <paramref name="file"/> stay on their line, so that later errors point at the right place in it.
/// </summary>
internal sealed partial class UnitText(UnitCard card, UnitRecipe recipe, string file)
{
    private readonly StringBuilder m_Text = new();
    private int m_Line = 1;

    public string File => file;

    public UnitText Append(string json)
    {
        m_Text.Append(json);
        return this;
    }

    public void Append(string field, ContentNode value) => Append(Quote(field) + ":").Append(value).Append(",");

    public UnitText Append(ContentNode value)
    {
        for (; value.File == file && m_Line < value.Line; m_Line++)
            m_Text.Append('\n');
        switch (value.Kind)
        {
            case JsonValueKind.Object:
                Append("{");
                foreach ((string field, ContentNode part) in value.Fields)
                    Append(field, part);
                return Append("}");
            case JsonValueKind.Array:
                Append("[");
                foreach (ContentNode item in value.Items)
                    Append(item).Append(",");
                return Append("]");
            default:
                return Append(value.Kind switch
                {
                    JsonValueKind.String => Expand(value),
                    JsonValueKind.Number => value.Text,
                    _ => value.Kind.ToString().ToLowerInvariant(),
                });
        }
    }

    public override string ToString() => m_Text.ToString();

    private static string Quote(string text) => JsonSerializer.Serialize(text);

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Column();

    /// <summary>"Ironvale's|Skarn's" picks by side, "#Name" is a behaviour of the card, "{Column}" a cell of its row.</summary>
    private string Expand(ContentNode value)
    {
        string[] sides = value.Text.Split('|');
        string text = card.Faction == Faction.Skarn ? sides[^1] : sides[0];
        if (text.StartsWith('#') && !Color.TryParse(text, out _))
            return recipe.Defines(text[1..]) ? Quote($"{card.Name}_{text[1..]}") : throw value.Error($"{card.Name} has no behaviour \"{text[1..]}\"");
        string filled = Column().Replace(text, column => card[column.Groups[1].Value]);
        return filled != value.Text && double.TryParse(filled, CultureInfo.InvariantCulture, out _) ? filled : Quote(filled);
    }
}
