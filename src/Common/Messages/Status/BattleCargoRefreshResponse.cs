/*
 * Returns the battle cargo under the same JSON key as BattleCargoPurchaseResponse.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class BattleCargoRefreshResponse : BaseServerResponse
{
    [JsonPropertyName("battle_cargo")]
    public BattleCargoState? BattleCargoState { get; set; }
}
