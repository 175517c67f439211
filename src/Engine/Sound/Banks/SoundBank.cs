namespace Ironvale.Engine;

/// <summary>A set of sounds that are loaded and unloaded together, with the buses and snapshots they need.</summary>
public sealed class SoundBank : EngineObject
{
    public SoundBus[] Buses = [];
    public SoundSnapshot[] Snapshots = [];
    public SoundGroup[] Groups = [];
}
