namespace Ironvale.Engine;

/// <summary>A balance of all buses that belongs to one situation of the game.</summary>
public sealed class SoundSnapshot
{
    public string Name = "";

    /// <summary>Decibels for each bus that differs from 0.</summary>
    public Dictionary<string, float> Levels = [];
}
