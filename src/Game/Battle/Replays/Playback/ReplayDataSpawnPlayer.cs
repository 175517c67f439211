namespace Ironvale.Game;

/// <summary>Spawns the recorded squad members under their recorded instance ids.</summary>
public sealed class ReplayDataSpawnPlayer : ReplayDataEventPlayer<ReplayDataSpawn>
{
    protected override void OnEvent(ReplayDataSpawn logged) => UnitManager.Get()!.SpawnSingle(
        logged.Position.Position, logged.Position.Rotation, logged.UnitID, logged.Rank, logged.Team, logged.SquadID, logged.InstanceID);
}
