/*
 * Returns the battle cargo and the currencies after a purchase, under the JSON keys battle_cargo
 * and cur.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class BattleCargoPurchaseResponse : BaseServerResponse
{
    [JsonPropertyName("battle_cargo")]
    public BattleCargoState? BattleCargoInfo { get; set; }

    [JsonPropertyName("cur")]
    public long[]? Currencies { get; set; }
}
