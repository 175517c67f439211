/*
 * Describes one hit in AllianceSearchResponse2; its keys differ from AllianceSearchInfo in
 * num_members and the added language.
 */
namespace Ironvale.Messages;

public class AllianceSearchInfo2
{
    public int id;
    public string name = "";
    public int faction;
    public int visibility;
    public int language;
    public int pvpTier;
    public int banner;
    public int num_members;
    public string description = "";
}
