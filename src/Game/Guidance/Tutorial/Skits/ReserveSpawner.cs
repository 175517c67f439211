namespace Ironvale.Game;

/// <summary>Marks where a defender arrives when a skit calls for it. Its card is loaded with the map.</summary>
public sealed class ReserveSpawner : Behaviour
{
    public UnitID m_ID = new();

    public void Spawn() => SpawnerManager.Spawn(Transform, m_ID.GetID(), Team.Defender);
}
