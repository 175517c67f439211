/*
 * Lists search hits with the keys of AllianceSearchInfo, such as memberCount.
 */
namespace Ironvale.Messages;

public class AllianceSearchResponse : BaseServerResponse
{
    public AllianceSearchInfo[]? list;
}
