namespace Ironvale.Game;

/// <summary>What the build knows about itself.</summary>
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
