/*
 * Holds one global setting, whose single text cell SetValue spreads over typed fields that
 * GlobalTunableDB reads.
 */
namespace Ironvale.Rules;

/// <summary>One setting of the whole game, readable as number, text or card.</summary>
[Sheet(JSON_NAME)]
public sealed class GlobalTunable : IDataDictItem<string>
{
    public const string JSON_NAME = "GlobalTunables";

    public string m_ID = "";
    public string StringValue = "";
    public int IntValue;
    public float FloatValue;
    public int CardID = CardData.INVALID_ID;

    public string GetID() => m_ID;

    [Column("Value")]
    public void SetValue(string text)
    {
        // A number fills only the numeric fields: "2.5" gives FloatValue 2.5 and IntValue 2, as
        // ties go to even.
        if (TunableValue.TryParseNumber(text, out float number))
        {
            FloatValue = number;
            IntValue = TunableValue.ToNearest(number);
        }
        else
        {
            // Other text leaves both numbers at 0 and may also be the name of a card.
            StringValue = text;
            CardID = NameId.Of(text);
        }
    }
}
