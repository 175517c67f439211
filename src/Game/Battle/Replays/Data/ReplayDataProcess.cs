using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A unit started one of its behaviours, or ended its action with no other to follow.</summary>
public sealed class ReplayDataProcess : ReplayDataEvent
{
    public const int END_OF_ACTION = -1;

    public ReplayDataProcess()
    {
    }

    /// <summary>The end of the unit's current action.</summary>
    public ReplayDataProcess(int instanceID, int frame)
        : base(instanceID, frame) => ProcessIndex = END_OF_ACTION;

    public ReplayDataProcess(UnitProcess process, int frame)
        : base(process.GetUnit().GetID(), frame)
    {
        ProcessIndex = process.GetIndex();
        TargetID = (process as Action2)?.GetTarget()?.GetID() ?? Unit.INVALID_ID;
        if (process is not PilotAction2 pilot)
            return;

        PilotAction2.Params ride = pilot.GetParams();
        PilotParams = new PilotAction2.Params { RideID = ride.RideID, AttachPointIndex = ride.AttachPointIndex, DropIn = ride.DropIn };
        if (!ride.IsValid())
            Log.Warning($"ReplayDataProcess() Invalid pilot params, {InstanceID} won't be able to replay pilot action  {frame}");
    }

    [JsonInclude] public int TargetID { get; private set; }

    /// <summary>The behaviour's place in its unit's collection, or <see cref="END_OF_ACTION"/>.</summary>
    [JsonInclude] public int ProcessIndex { get; private set; }

    [JsonInclude] public PilotAction2.Params? PilotParams { get; private set; }
}
