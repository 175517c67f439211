namespace Ironvale.Game;

/// <summary>Everybody who takes part in a battle.</summary>
public interface IBattleUnits
{
    /// <summary>In the order in which they came.</summary>
    IReadOnlyList<BuildingUnit> GetAllBuildings();

    /// <param name="position">Where it stands.</param>
    /// <param name="rotation">Where it looks.</param>
    /// <param name="cardID">Its row.</param>
    /// <param name="rank">See <see cref="RankupData.NO_RANK"/>.</param>
    /// <param name="team">Its side.</param>
    /// <param name="squadID">-1 for none.</param>
    /// <param name="instanceID">0 to give it a new one.</param>
    /// <returns>None, with a word in the log, when there is no such card.</returns>
    Unit? SpawnSingle(Vector3 position, Quaternion rotation, int cardID, int rank, Team team, int squadID, int instanceID);
}
