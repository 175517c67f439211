namespace Ironvale.Game;

/// <summary>How something moves or changes, for handlers to play.</summary>
public abstract class UICustomAnimation : DataAsset
{
    /// <summary>Seconds of one pass.</summary>
    [Authored]
    public float ContentDuration { get; set; } = 1;
}
