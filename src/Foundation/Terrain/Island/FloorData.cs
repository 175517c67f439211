namespace Ironvale.Game.Island;

/// <summary>A rectangle of an island's ground that is painted over the grass. It has no effect on units.</summary>
public sealed class FloorData
{
    /// <summary>The name of a <see cref="FloorPattern"/>.</summary>
    public string Pattern = "";

    /// <summary>West, south, east, north.</summary>
    public float[] Area = [0, 0, 0, 0];

    /// <summary>Metres along x and z of one stone, patch or grid square.</summary>
    public float[] Size = [1, 1];

    /// <summary>The colour of the surface, and that of its joints, rims or sleepers.</summary>
    public string Color = "", Trim = "000000";

    /// <summary>Whether it is painted over the sand of the shore as well.</summary>
    public bool OnSand;

    /// <summary>Whether it is kept clean of trodden earth, as emblems and tracks are.</summary>
    public bool Clean;

    /// <summary>Roughly the share of the area that patches cover, or where stones are still laid.</summary>
    public float Cover = .5f;

    /// <summary>What an emblem or a drawing consists of.</summary>
    public EmblemLine[] Lines = [];
}
