namespace Ironvale.Game;

/// <summary>How one amount of shaking looks.</summary>
public sealed class ShakeSettings
{
    /// <summary>Metres to either side at the start; it dies away.</summary>
    public float displacement;

    /// <summary>Seconds.</summary>
    public float duration;
}
