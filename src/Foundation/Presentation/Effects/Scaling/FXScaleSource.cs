namespace Ironvale.Game;

/// <summary>The property of its owner that sizes an effect.</summary>
public enum FXScaleSource
{
    None,

    /// <summary>The unit's radius.</summary>
    Unit,

    /// <summary>The radius of the ring around the feet of a unit that is no building, which has none.</summary>
    Foot,

    /// <summary>Half the width of a building's plot; 0 for all others.</summary>
    Plot,

    /// <summary>The radius of the ring around the feet of people; 0 for all others.</summary>
    Hips,

    /// <summary>Half the width of machines and of buildings that fight; 0 for all others.</summary>
    Hull,

    /// <summary>Half the width of buildings that fight; 0 for all others.</summary>
    Gun,

    /// <summary>Half the width of buildings that don't fight; 0 for all others.</summary>
    Store,

    /// <summary>The reach of the unit's current action.</summary>
    Action,

    Spell,
    ProjectileAOE,

    /// <summary>The scale of the root of the owner's hierarchy.</summary>
    RootDEPRECATED,

    /// <summary>No scale: the effect moves to the top of the unit.</summary>
    UnitTop,

    GridSize,

    /// <summary>The extents of the unit's current action, axis by axis.</summary>
    ActionXYZ,

    /// <summary>Points at the owner's target and stretches along z to reach it.</summary>
    Beam,

    Warhead,

    /// <summary>Larger the farther the camera is, as figures are, whoever owns the effect.</summary>
    Figures,
}
