/*
 * Lets the player attack an invader whose name, level, scene and loot come from a predefined map,
 * while the trophies come from the node's record.
 */
namespace Ironvale.Game;

/// <summary>An invader with a predefined base.</summary>
public sealed class WorldMapPVENode(MapNodeData node, PveMapData map, MapNode record)
    : WorldMapBattleNode(node, map.GetTextName(), record.trophyChangeWin, record.trophyChangeLoss)
{
    public PveMapData GetData() => map;

    public override string MapScene => map.m_MapScene;

    public override string OpponentID => map.m_ID;

    public override int GetLevel() => map.m_Level;

    public override long GetLoot(CurrencyType type) => map.GetStolenResources(type);

    /// <summary>
    /// Use() has already cleared the garrison, so only the map is set here.
    /// </summary>
    protected override void SetUp(BattleInitData battle)
    {
        battle.SetPvp(false);
        battle.SetPveMap(map);
    }
}
