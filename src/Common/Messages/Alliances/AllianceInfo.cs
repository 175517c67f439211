/*
 * Describes an alliance to its founder, members and visitors alike; the key is visible here, but
 * visibility in search results.
 */
namespace Ironvale.Messages;

public class AllianceInfo
{
    public string name = "";
    public int visible;
    public int language;
    public int faction;
    public int pvpTier;
    public int banner;
    public string description = "";
    public int rank;
    public int id;
}
