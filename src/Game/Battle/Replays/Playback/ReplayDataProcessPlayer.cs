/*
 * Replays one unit's behaviour log: the base class calls OnEvent for each entry that is due,
 * Prepare checks that the behaviour exists and hands a pilot its recorded parameters, and the
 * unit's processor then starts or ends it. An entry that can't be replayed is logged and dropped.
 */
namespace Ironvale.Game;

/// <summary>Starts and ends one unit's behaviours as they were recorded.</summary>
public sealed class ReplayDataProcessPlayer : ReplayDataEventPlayer<ReplayDataProcess>
{
    protected override void OnEvent(ReplayDataProcess logged)
    {
        UnitManager units = UnitManager.Get()!;
        // END_OF_ACTION is -1 and names no behaviour, so a negative index skips the lookup in
        // Prepare.
        if (units.GetUnit(logged.InstanceID) is not { } unit)
            Warn($"Can't find unit {logged.InstanceID} {logged.Frame}");
        else if (logged.ProcessIndex < 0 || Prepare(unit, logged))
            unit.GetProcessor().ReplayProcess(logged.ProcessIndex, units.GetUnit(logged.TargetID));
    }

    /// <returns>False when the behaviour can't be started.</returns>
    private static bool Prepare(Unit unit, ReplayDataProcess logged)
    {
        switch (unit.GetProcessor().FindProcess(logged.ProcessIndex))
        {
            case null:
                Warn($"{unit.Name} could not find process ID {logged.ProcessIndex}");
                return false;
            // Null parameters make the comparison null != true, so they are refused here too and
            // never reach SetParams.
            case PilotAction2 when logged.PilotParams?.IsValid() != true:
                Warn($"{unit.Name} cannot replay pilot action with {(logged.PilotParams == null ? "null" : "invalid")} params {logged.Frame}");
                return false;
            case PilotAction2 pilot:
                pilot.SetParams(logged.PilotParams);
                return true;
            default:
                return true;
        }
    }

    private static void Warn(string problem) => Log.Warning("ReplayDataProcessPlayer.OnEvent() " + problem);
}
