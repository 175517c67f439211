namespace Ironvale.Game.Island;

/// <summary>How a <see cref="FloorData"/> is painted.</summary>
public enum FloorPattern
{
    /// <summary>Staggered rows of cobbles, slabs or planks.</summary>
    Courses,

    /// <summary>A track along the longer side of the area, also on sand, as far as the land is flat.</summary>
    Rails,

    /// <summary>Irregular patches with a rim: moss, gravel, coral.</summary>
    Patches,

    /// <summary>Puddles on damp ground, at most one in each grid square, also on paving and paths.</summary>
    Pools,

    /// <summary>A grid of basins in which brine dries to heaps of salt.</summary>
    Pans,

    /// <summary>Pools of lamplight on a grid.</summary>
    Lamplight,

    /// <summary>Circles round the middle of the area. Their size is the distance between them and the width of their lines.</summary>
    Rings,

    /// <summary>Broad steps that rise to the north. Their size is the length of a stone and the depth of a step.</summary>
    Steps,

    /// <summary>A compass rose of inlaid stone, split by a crack. Its size is that of its stones.</summary>
    Compass,

    /// <summary>A large figure drawn with <see cref="FloorData.Lines"/>, inlaid in stones of the given size.</summary>
    Emblem,

    /// <summary>The same, drawn into the sand with a rake.</summary>
    Drawing,
}
