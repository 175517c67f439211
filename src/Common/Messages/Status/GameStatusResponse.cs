/*
 * Wraps a GameStatus, which is null if the response lacks game_status.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class GameStatusResponse : BaseServerResponse
{
    [JsonPropertyName("game_status")]
    public GameStatus? Status { get; set; }
}
