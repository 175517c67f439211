/*
 * Reports a consumed mail. Here cur is the gain and totals the wallet, whereas DropTableResult
 * calls the same two cur_added and cur.
 */
namespace Ironvale.Messages;

public class ConsumeMailResponse : BaseServerResponse
{
    public int id;
    public string? messageType;
    public int category;

    /// <summary>What the mail contained.</summary>
    public long[]? cur;

    /// <summary>The wallet afterwards.</summary>
    public long[]? totals;
    public string? storeItemID;
    public MailInfo[]? units;
    public MailInfo[]? itemsAndCards;
    public CargoOpenedResult[]? cargo_item;
}
