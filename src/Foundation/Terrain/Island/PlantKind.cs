namespace Ironvale.Game.Island;

/// <summary>The kinds of plants and rocks on islands; each has a model.</summary>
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
