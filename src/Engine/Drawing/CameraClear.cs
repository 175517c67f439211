namespace Ironvale.Engine;

/// <summary>What a camera clears before rendering.</summary>
public enum CameraClear
{
    Color,

    /// <summary>Only the depth buffer.</summary>
    Depth,

    Nothing,
}
