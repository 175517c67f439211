namespace Ironvale.Game;

/// <summary>The walls between tank traps.</summary>
public static class TTNetwork
{
    /// <summary>Posts keep away from others that they are not joined to.</summary>
    public static bool ValidatePosition(PlayerBuilding? building, BuildingData row, Vector3 position) =>
        row.m_Role != BuildingRole.Wall
        || BuildingPlaces.IsFree(DBManager.Tables, row, position.X, position.Z, PlayerWallet.Get()!.GetAreaUnlockLevel(), [.. OthersThan(building)], []);

    private static IEnumerable<PlacedBuilding> OthersThan(PlayerBuilding? building) =>
        from other in PlayerData.GetPlayerBaseData().GetBuildings()
        where other != building
        let place = other.GetPosition()
        select new PlacedBuilding(other.GetData(), place.X, place.Z);

    /// <summary>As it is stored: the building ids at both ends of each wall.</summary>
    public class NetworkState
    {
        public int[] n1 = [];
        public int[] n2 = [];
    }
}
