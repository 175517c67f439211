namespace Ironvale.Engine;

/// <summary>The direction an unrotated model faces in the game.</summary>
public enum ModelFacing
{
    /// <summary>Along +z, like units.</summary>
    Forward,

    /// <summary>Along −z, towards the camera, like buildings and scenery.</summary>
    Backward,
}
