namespace Ironvale.Game;

/// <summary>The numbers behind the stats that screens list.</summary>
public static class AttributeValues
{
    /// <summary>A stat without a rule of its own is the field of its name, as HP is m_HP. Null if the row has none.</summary>
    public static float? Get(DesignTables tables, UnitData row, AttributeType type) => type switch
    {
        AttributeType.FireRate => (int)row.m_DisplayHitRate,
        AttributeType.Range => row.m_AtkRng,
        AttributeType.MoveSpeed => row.m_Speed,
        AttributeType.ProductionRate => tables.ResourceProduction.Get(row.m_FullName)?.m_ProductionRatePerHour,
        AttributeType.ProductionCapacity => tables.ResourceProduction.Get(row.m_FullName)?.m_ProductionCapacity,
        AttributeType.StorageCapacity => tables.ResourceStorage.Get(row.m_FullName)?.m_ResourceCapacityGlobal,
        _ => row.GetType().GetField("m_" + type)?.GetValue(row) is { } value ? Convert.ToSingle(value) : null,
    };
}
