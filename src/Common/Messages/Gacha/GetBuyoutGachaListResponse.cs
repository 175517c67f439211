/*
 * Lists the active boxes; a null list is omitted, an empty one is written.
 */
namespace Ironvale.Messages;

public class GetBuyoutGachaListResponse : BaseServerResponse
{
    public GachaData[]? gacha_list;
}
