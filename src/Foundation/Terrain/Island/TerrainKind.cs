namespace Ironvale.Game.Island;

/// <summary>What a point of an island is to units. A point has exactly one kind; colliders combine several.</summary>
[Flags]
public enum TerrainKind : byte
{
    None = 0,

    /// <summary>Walkable ground at height 0.</summary>
    Field = 1,

    /// <summary>Walkable ground on a landing beach.</summary>
    Landing = 2,

    /// <summary>The bank between the flat ground and the water line.</summary>
    Slope = 4,

    /// <summary>Hills, groves and cliffs, where no unit can walk.</summary>
    Wild = 8,

    /// <summary>Water too shallow for boats.</summary>
    Shallows = 16,
    Sea = 32,
    Walkable = Field | Landing,
    Water = Shallows | Sea,
}
