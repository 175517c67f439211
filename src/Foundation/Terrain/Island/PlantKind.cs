namespace Ironvale.Game.Island;

/// <summary>The kinds of plants, rocks and small props on islands; each has a model.</summary>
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

    /// <summary>Crates and a cask beside a building.</summary>
    Supplies,

    /// <summary>A lamp post beside a path.</summary>
    Lamp,

    /// <summary>A dinghy in the shallows.</summary>
    Boat,

    /// <summary>A trunk on the beach, so flat that units walk over it.</summary>
    Driftwood,

    /// <summary>A boat pulled up on the beach.</summary>
    Dinghy,

    /// <summary>A clump of tall grass on a dune.</summary>
    Marram,

    /// <summary>What each island has of its own: luggage that nobody claims, or heaps of salt.</summary>
    Curio,

    /// <summary>Built of sand, as the next two. These and all that follow are beach finds, of which an island has one from each group.</summary>
    Castle,
    SandTower,
    SandTurtle,

    /// <summary>A towel below a parasol. The first of three ways to spend a day at the beach.</summary>
    Picnic,
    DeckChair,
    Surfboards,

    /// <summary>The first of three animals.</summary>
    Seal,
    Turtle,
    Crab,

    /// <summary>What the sea has brought, which differs between the plants' themes.</summary>
    Flotsam,
    Jetsam,
    Bottle,
}
