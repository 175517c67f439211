using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>Changes the displayed amount but not the actual one, for example to hide a gift until it is presented.</summary>
public class CurrencyDisplayModifier
{
    [JsonPropertyName("currencyType")]
    public int CurrencyType { get; set; }

    [JsonPropertyName("modifierKey")]
    public string ModifierKey { get; set; } = "";

    [JsonPropertyName("amount")]
    public long Amount { get; set; }
}
