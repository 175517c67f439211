/*
 * Lists search hits with the keys of AllianceSearchInfo2, such as num_members.
 */
namespace Ironvale.Messages;

public class AllianceSearchResponse2 : BaseServerResponse
{
    public AllianceSearchInfo2[]? list;
}
