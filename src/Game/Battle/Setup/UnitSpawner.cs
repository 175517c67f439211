namespace Ironvale.Game;

/// <summary>Marks where one fixed card stands on a battle map that has no <see cref="SpawnerManager"/>.</summary>
public sealed class UnitSpawner : Behaviour
{
    public UnitID m_ID = new();
    public Team m_UnitTeam;
}
