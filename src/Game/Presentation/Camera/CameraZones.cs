/*
 * Turns the game mode and the progress made on the map or in a base into a zone, whose name is the
 * key into the camera table.
 */
namespace Ironvale.Game;

/// <summary>Looks up the camera limits for the current map.</summary>
public static class CameraZones
{
    /// <summary>Logs an error and returns null if the table has no entry.</summary>
    public static TopDownCameraData? GetCameraValues(this TopDownCameraDB cameras)
    {
        string zone = Current().ToString();
        if (cameras.TryGet(zone, out TopDownCameraData? values))
            return values;
        Log.Error($"TopDownCameraDB could not find camera values for {zone}. Ensure that it is setup properly in the CameraPositionData sheet");
        return null;
    }

    /// <summary>
    /// Without a map manager the radar level counts as 0; levels 5 to 8 give WorldMap2.
    /// </summary>
    private static CameraZone Current() => GameFlowManager.GetMode() switch
    {
        GameMode.Battle or GameMode.BattleLite or GameMode.Replay => InBattle(BattleInitData.Get()),
        GameMode.Base => InBase(PlayerWallet.Get()),
        GameMode.WorldMap => (WorldMapManager.Get()?.GetRadarLevel() ?? 0) switch
        {
            < 5 => CameraZone.WorldMap1,
            < 9 => CameraZone.WorldMap2,
            _ => CameraZone.WorldMap3,
        },
        _ => CameraZone.None,
    };

    /// <summary>
    /// The unlock level is an offset from the faction's first zone, so these must stay consecutive
    /// in the enum: level 2 gives the third. A null player gets SkarnPlayerBaseZone1.
    /// </summary>
    private static CameraZone InBase(PlayerWallet? player) =>
        (player?.GetPlayerFaction() == Faction.Brask ? CameraZone.BraskPlayerBaseZone1 : CameraZone.SkarnPlayerBaseZone1) + (player?.GetAreaUnlockLevel() ?? 0);

    private static CameraZone InBattle(BattleInitData battle)
    {
        // Counts the opponent's areas, not the player's; 0 keeps the first zone of the kind chosen
        // below.
        int areas = battle.GetOpponentData().GetBaseAreasUnlocked();
        return battle.GetMapElement() switch
        {
            MovementElement.Both => CameraZone.EnemyHQZone1 + areas,
            MovementElement.Land => CameraZone.OutpostZone1 + areas,
            MovementElement.Sea => CameraZone.SeaOutpostZone1 + areas,
            _ => CameraZone.None,
        };
    }
}
