namespace Ironvale.Game.Island;

/// <summary>The part of a base to which a building belongs. Each has a ground of its own.</summary>
public enum Quarter
{
    /// <summary>Barracks and everything else that neither produces nor shoots, on a lawn.</summary>
    Town,

    /// <summary>Producers and stores, on packed earth.</summary>
    Works,

    /// <summary>Defences, on dark slabs.</summary>
    Guns,
}
