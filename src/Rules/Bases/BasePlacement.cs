using System.Numerics;

namespace Ironvale.Rules;

/// <summary>Whether a building may stand at a spot, given what else stands on its base.</summary>
public static class BasePlacement
{
    /// <summary>Clear ground around a tank trap that no other trap may enter.</summary>
    public const float TRAP_DISTANCE = 3;

    /// <summary>From the middle of a store to the middle of a producer that leans on it.</summary>
    public const float ADD_ON_DISTANCE = 3.5f;

    private const float TOLERANCE = 0.001f;
    private const float ADD_ON_RADIUS = 0.1f;

    private static readonly Vector3[] s_AddOnDirections = [new(0, 0, 1), new(-1, 0, 0), new(0, 0, -1)];

    /// <summary>The others are all buildings of the base but the one that is placed.</summary>
    public static bool IsFree(
        DesignTables tables, BuildingData row, Vector3 position, int areaUnlock, IReadOnlyList<PlacedBuilding> others)
    {
        MovementElement ground = PlayerBaseBounds.IsLand(position) ? MovementElement.Land : MovementElement.Sea;
        return PlayerBaseBounds.CheckBounds(position, HalfSize(row), areaUnlock)
            && (row.m_DeployElement == ground || row.m_DeployElement is MovementElement.Both or MovementElement.Unassigned)
            && others.All(other => !Overlap(row, position, other))
            && (!IsAddOn(tables, row) || others.Any(owner => IsAddOnSlot(tables, row, position, owner)));
    }

    private static Vector2 HalfSize(BuildingData row) => new(row.GetGridWidth() * 0.5f, row.GetGridDepth() * 0.5f);

    private static bool Overlap(BuildingData row, Vector3 position, PlacedBuilding other)
    {
        bool traps = row.m_Role == BuildingRole.Wall && other.Row.m_Role == BuildingRole.Wall;
        Vector2 reach = HalfSize(row) + HalfSize(other.Row) + new Vector2(traps ? TRAP_DISTANCE : 0);
        return Math.Abs(position.X - other.Position.X) + TOLERANCE < reach.X
            && Math.Abs(position.Z - other.Position.Z) + TOLERANCE < reach.Y;
    }

    /// <summary>Producers lean on the store of what they make. Those of Intel stand free.</summary>
    private static bool IsAddOn(DesignTables tables, BuildingData row) =>
        tables.ResourceProduction.Get(row.m_FullName) is { m_ProductionType: not (CurrencyType.None or CurrencyType.Gold) };

    private static bool IsAddOnSlot(DesignTables tables, BuildingData row, Vector3 position, PlacedBuilding owner) =>
        tables.ResourceStorage.Get(owner.Row.m_FullName)?.m_ResourceType == tables.ResourceProduction.Get(row.m_FullName)!.m_ProductionType
        && s_AddOnDirections.Any(direction =>
            Vector3.Distance(owner.Position + direction * ADD_ON_DISTANCE, position with { Y = 0 }) <= ADD_ON_RADIUS);
}
