/*
 * Returns granted units by key; RankupAllResponse inherits this shape, so a change here alters
 * both.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class GiveUnitResponse : BaseServerResponse
{
    [JsonConverter(typeof(EntryWiseConverter<CardUpdate>))]
    public Dictionary<string, CardUpdate>? units;
    public long[]? cur;
}
