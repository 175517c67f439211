namespace Ironvale.Engine;

/// <summary>What a camera forgets before it draws.</summary>
public enum CameraClear
{
    Color,

    /// <summary>How near everything was; the picture stays.</summary>
    Depth,

    Nothing,
}
