/*
 * Describes one alliance member and how members sort: for 500 against 300 trophies, CompareTo
 * evaluates 300.CompareTo(500), which is negative, so 500 comes first. Equal trophies compare as
 * 0, whatever the names.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class AllianceMemberInfo : IComparable<AllianceMemberInfo>
{
    public string userid = "";
    public int numTrophies;
    public int pvpTier;

    [JsonConverter(typeof(PlayerNameConverter))]
    public string username = "";
    public long exp;
    public long exp1;
    public int level;
    public int rank;
    public long elapsedTimeSinceLogin;
    public long elapsedTimeSinceJoin;

    /// <summary>More trophies come first.</summary>
    public int CompareTo(AllianceMemberInfo? other) => (other?.numTrophies ?? int.MinValue).CompareTo(numTrophies);
}
