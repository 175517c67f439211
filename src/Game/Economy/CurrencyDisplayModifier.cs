using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Changes the amount that is shown, not the one that is held: a gift stays hidden until its moment has come.</summary>
public sealed class CurrencyDisplayModifier
{
    [JsonPropertyName("currencyType")]
    public int CurrencyType { get; set; }

    [JsonPropertyName("modifierKey")]
    public string ModifierKey { get; set; } = "";

    [JsonPropertyName("amount")]
    public long Amount { get; set; }
}
