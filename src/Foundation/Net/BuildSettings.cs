/*
 * Holds build numbers and labels as authored data; unless authored otherwise, the labels are "dev"
 * and "debug".
 */
namespace Ironvale.Game;

/// <summary>Information about this build.</summary>
public sealed class BuildSettings : DataAsset
{
    [Authored]
    public int build_num;

    [Authored]
    public int svn_num;

    [Authored]
    public string build_env = "dev";

    [Authored]
    public string build_type = "debug";
}
