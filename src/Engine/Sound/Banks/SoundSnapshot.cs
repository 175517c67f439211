namespace Ironvale.Engine;

/// <summary>A set of bus levels for one situation in the game.</summary>
public sealed class SoundSnapshot
{
    public string Name = "";

    /// <summary>Decibels for each bus that differs from 0.</summary>
    public Dictionary<string, float> Levels = [];
}
