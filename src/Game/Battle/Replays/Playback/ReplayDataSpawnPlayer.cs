namespace Ironvale.Game;

/// <summary>Spawns the recorded squad members under their recorded instance ids.</summary>
public sealed class ReplayDataSpawnPlayer : ReplayDataEventPlayer<ReplayDataSpawn>
{
    private readonly List<Unit> m_Arriving = [];

    /// <summary>Call it after the processes of the same tick: a pilot has boarded its ride by then and arrives on board.</summary>
    public void ShowArrivals()
    {
        if (m_Arriving.Count == 0)
            return;
        foreach (IGrouping<int, Unit> squad in m_Arriving.Where(static unit => !unit.IsInVehicle()).GroupBy(static unit => unit.GetSquad()))
            SquadArrival.Get()?.Show([.. squad]);
        m_Arriving.Clear();
    }

    protected override void OnEvent(ReplayDataSpawn logged)
    {
        Unit? unit = UnitManager.Get()!.SpawnSingle(
            logged.Position.Position, logged.Position.Rotation, logged.UnitID, logged.Rank, logged.Team, logged.SquadID, logged.InstanceID);
        if (unit != null)
            m_Arriving.Add(unit);
    }
}
