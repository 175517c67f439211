namespace Ironvale.Engine;

/// <summary>One channel of the mixer and the parameters it listens to.</summary>
public sealed class SoundBus
{
    public string Name = "";

    /// <summary>Parameters in decibels that are added to the bus.</summary>
    public string[] Volumes = [];

    /// <summary>Parameter in hertz above which the bus is muffled; none when empty.</summary>
    public string Cutoff = "";
}
