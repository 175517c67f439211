using System.Text.Json;

namespace Ironvale.Messages;

public class GiveUnitResponse : BaseServerResponse
{
    public Dictionary<string, JsonElement>? units;
    public long[]? cur;
}
