/*
 * Picks the camera zone for the current game mode. Base and battle zones start from a first zone
 * and add the number of unlocked areas, while the world map goes by radar level and other modes
 * yield None.
 */
namespace Ironvale.Game;

/// <summary>How much of a mode's map the camera may show.</summary>
public static class MapView
{
    public static CameraZone FindZone() => Modes.Current switch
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
    /// The addition relies on zones of one kind being consecutive in CameraZone: level 2 gives the
    /// second member after the faction's first zone. A null player gets the first Skarn zone.
    /// </summary>
    private static CameraZone InBase(PlayerWallet? player) =>
        (player?.GetPlayerFaction() == Faction.Brask ? CameraZone.BraskPlayerBaseZone1 : CameraZone.SkarnPlayerBaseZone1) + (player?.GetAreaUnlockLevel() ?? 0);

    private static CameraZone InBattle(BattleInitData battle)
    {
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
