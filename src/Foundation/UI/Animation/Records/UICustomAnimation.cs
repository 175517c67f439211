namespace Ironvale.Game;

/// <summary>Base class for the animation assets that handlers play.</summary>
public abstract class UICustomAnimation : DataAsset
{
    /// <summary>The length of one pass, in seconds.</summary>
    [Authored]
    public float ContentDuration { get; set; } = 1;
}
