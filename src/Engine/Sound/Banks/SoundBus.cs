namespace Ironvale.Engine;

/// <summary>A mixer bus and the parameters that control it.</summary>
public sealed class SoundBus
{
    public string Name = "";

    /// <summary>Names of the parameters, in decibels, that are added to the bus volume.</summary>
    public string[] Volumes = [];

    /// <summary>Name of the parameter with the low-pass cutoff in hertz; empty for no filter.</summary>
    public string Cutoff = "";
}
