/*
 * Returns the currencies and the resource boat after credits are collected.
 */
namespace Ironvale.Messages;

public class CreditCollectionsResponse : BaseServerResponse
{
    public long[]? cur;
    public ResourceBoat? resourceBoat;
}
