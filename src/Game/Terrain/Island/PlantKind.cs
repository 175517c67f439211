namespace Ironvale.Game.Island;

/// <summary>What grows and lies on islands; each is a model.</summary>
internal enum PlantKind
{
    Tree,
    TallTree,
    Palm,
    Bush,
    Tuft,
    Flower,
    Stone,
    Rock,
}
