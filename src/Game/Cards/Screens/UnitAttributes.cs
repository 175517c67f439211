namespace Ironvale.Game;

/// <summary>The stat list on building screens; the stats depend on the kind of building.</summary>
public sealed class UnitAttributes : Behaviour
{
    private readonly List<AttributePanel> m_AttributePanels = [];

    /// <summary>Copied for each stat.</summary>
    [Authored] private Template m_Row = null!;

    /// <param name="row">The current level.</param>
    /// <param name="next">If given, each stat also shows its gain.</param>
    public void Initialize(BuildingData row, BuildingData? next = null) =>
        Show(row, next == null ? null : (row, next), TypesOf(row));

    /// <summary>Shows the stats of a level that has just been reached, and what it added to the one before.</summary>
    public void InitializeReached(BuildingData from, BuildingData to) => Show(to, (from, to), TypesOf(to));

    public void Initialize(SoldierData row) =>
        Show(row, null, [AttributeType.HP, AttributeType.MoveSpeed, AttributeType.DPS, AttributeType.Range]);

    private static AttributeType[] TypesOf(BuildingData row) => [.. Enum.GetValues<AttributeType>().Where(type => IsListed(row, type))];

    /// <summary>A stat without a rule of its own is listed for every building that has it.</summary>
    private static bool IsListed(BuildingData row, AttributeType type)
    {
        bool isHeadquarters = row.m_Name.Contains("HQ", StringComparison.Ordinal);
        bool isTurret = !isHeadquarters && row.m_Role == BuildingRole.Turret, isResource = !isHeadquarters && row.m_Role == BuildingRole.Resource;
        return type switch
        {
            AttributeType.DPS => isHeadquarters || isTurret,
            AttributeType.Range => isTurret,
            AttributeType.ProductionRate or AttributeType.ProductionCapacity => isResource && row.IsProducer(),
            AttributeType.StorageCapacity => isResource && !row.IsProducer(),
            AttributeType.FireRate or AttributeType.MoveSpeed => false,
            _ => AttributeValues.Get(DBManager.Tables, row, type) > 0,
        };
    }

    private void Show(UnitData row, (UnitData From, UnitData To)? gain, AttributeType[] types)
    {
        while (m_AttributePanels.Count < types.Length)
            m_AttributePanels.Add(World.Copy(m_Row, Transform).Get<AttributePanel>()!);
        foreach ((int i, AttributePanel panel) in m_AttributePanels.Index())
        {
            panel.Object.Active = i < types.Length;
            if (i >= types.Length)
                continue;
            panel.Initialize(row, types[i]);
            if (gain is var (from, to))
                panel.ShowGain(from, to);
        }
    }
}
