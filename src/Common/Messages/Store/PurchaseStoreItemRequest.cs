using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.STORE_PURCHASE_ITEM"/>.</summary>
public class PurchaseStoreItemRequest
{
    public required string id;

    /// <summary>Only sent by developers.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public int? dev_current_ts;
}
