namespace Ironvale.Game;

/// <summary>Sends the map's reserves into the battle when its object is activated.</summary>
public sealed class SkitReinforcement : Behaviour
{
    protected override void WhenEnabled() => World.All<ReserveSpawner>().ForEach(static reserve => reserve.Spawn());
}
