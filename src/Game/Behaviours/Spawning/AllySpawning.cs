namespace Ironvale.Game;

/// <summary>Spawns units on behalf of another unit.</summary>
public static class AllySpawning
{
    /// <returns>Null when the unit cannot be made.</returns>
    public static Unit? SpawnAlly(this Unit owner, UnitID card, Vector3 position, Quaternion rotation, int squad = Unit.NO_SQUAD) =>
        UnitManager.Get()!.SpawnSingle(position, rotation, card.GetID(), RankupData.NO_RANK, owner.GetTeam(), squad);
}
