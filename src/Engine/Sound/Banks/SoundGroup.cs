namespace Ironvale.Engine;

/// <summary>A named sound: the bus it plays on and the variations to choose from.</summary>
public sealed class SoundGroup
{
    public string Name = "";
    public string Bus = "";
    public float Volume = 1;

    /// <summary>The maximum number playing at once; a further one replaces the oldest.</summary>
    public int Voices = 8;

    /// <summary>Minimum seconds between two starts; earlier requests are dropped.</summary>
    public float Gap;

    public SoundVariation[] Variations = [];
}
