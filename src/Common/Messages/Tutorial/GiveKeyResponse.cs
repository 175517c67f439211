/*
 * Returns the achievables after a key is given, or null if absent.
 */
namespace Ironvale.Messages;

public class GiveKeyResponse : BaseServerResponse
{
    public GetAchievableListResponse? achievables;
}
