namespace Ironvale.Rules;

/// <summary>One cell of the card tunables, readable as any type that a behaviour may need.</summary>
public readonly record struct TunableValue(int IntValue, float FloatValue, string StringValue, int CardID)
{
    public bool BoolValue => IntValue > 0;

    public TunableValue(float value) : this(ToNearest(value), value, "", CardData.INVALID_ID)
    {
    }

    public TunableValue(int value) : this(value, value, "", CardData.INVALID_ID)
    {
    }

    public TunableValue(bool value) : this(value ? 1 : 0, 0, "", CardData.INVALID_ID)
    {
    }

    /// <summary>"T" and "F" are flags, numbers are numbers, and everything else is text.</summary>
    public static TunableValue Parse(string cell) =>
        cell == "T" ? new TunableValue(true)
        : cell == "F" ? new TunableValue(false)
        : TryParseNumber(cell, out float number) ? new TunableValue(number)
        : new TunableValue(0, 0, cell, NameId.Of(cell));

    public static bool TryParseNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out number);

    /// <summary>Rounds to the nearest integer, with ties to even.</summary>
    public static int ToNearest(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
}
