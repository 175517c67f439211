namespace Ironvale.Engine;

/// <summary>A sound as the game knows it: a name, the bus it plays on and the recordings to choose from.</summary>
public sealed class SoundGroup
{
    public string Name = "";
    public string Bus = "";
    public float Volume = 1;

    /// <summary>How many may sound at once; a further one takes the place of the oldest.</summary>
    public int Voices = 8;

    /// <summary>Seconds that have to pass between two starts; whoever comes earlier isn't heard.</summary>
    public float Gap;

    public SoundVariation[] Variations = [];
}
