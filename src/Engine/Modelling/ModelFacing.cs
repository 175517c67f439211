namespace Ironvale.Engine;

/// <summary>Where the front of a model looks in the game when it is not turned.</summary>
public enum ModelFacing
{
    /// <summary>Along +z, like everything that walks.</summary>
    Forward,

    /// <summary>Along −z, towards the camera, like everything that stands.</summary>
    Backward,
}
