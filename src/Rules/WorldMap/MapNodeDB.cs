namespace Ironvale.Rules;

/// <summary>The hexes of the world map by id.</summary>
public sealed class MapNodeDB : DataBase<MapNodeData, string>;
