namespace Ironvale.Game;

/// <summary>The parameters of one <see cref="ShakeAmount"/>.</summary>
public sealed class ShakeSettings
{
    /// <summary>Initial amplitude in metres; it decays over time.</summary>
    public float displacement;

    /// <summary>Seconds.</summary>
    public float duration;
}
