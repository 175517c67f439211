using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Something that happened to one unit or spell at one tick of a recorded battle.</summary>
public abstract class ReplayDataEvent
{
    protected ReplayDataEvent()
    {
    }

    protected ReplayDataEvent(int instanceID, int frame)
    {
        InstanceID = instanceID;
        Frame = frame;
    }

    [JsonInclude, JsonPropertyOrder(int.MaxValue)] public int InstanceID { get; private set; }

    [JsonInclude, JsonPropertyOrder(int.MaxValue)] public int Frame { get; private set; }
}
