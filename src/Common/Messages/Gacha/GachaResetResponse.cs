/*
 * Names the box that was reset; members left null are omitted as unchanged.
 */
namespace Ironvale.Messages;

public class GachaResetResponse : BaseServerResponse
{
    public string? gachaid;
    public long[]? cur;
}
