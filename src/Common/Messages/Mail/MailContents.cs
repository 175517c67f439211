/*
 * Groups optional attachments; those left null are omitted from a response.
 */
namespace Ironvale.Messages;

/// <summary>A mail's attachments.</summary>
public class MailContents
{
    public string[]? cargo_item;
    public string? storeItemID;
    public MailInfo[]? itemsAndCards;
    public long[]? cur;
}
