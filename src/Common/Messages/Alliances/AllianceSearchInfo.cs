/*
 * Describes one hit in AllianceSearchResponse, and converts itself for AllianceSearchResponse2.
 */
namespace Ironvale.Messages;

public class AllianceSearchInfo
{
    public int id;
    public string name = "";
    public int faction;
    public int pvpTier;
    public int banner;
    public string description = "";
    public int visibility;
    public int memberCount;

    /// <summary>
    /// Renames memberCount to num_members; language has no source here and keeps its default of 0.
    /// </summary>
    public AllianceSearchInfo2 ToRecord() => new()
    {
        id = id,
        name = name,
        faction = faction,
        visibility = visibility,
        pvpTier = pvpTier,
        banner = banner,
        num_members = memberCount,
        description = description,
    };
}
