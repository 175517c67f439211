namespace Ironvale.Game;

/// <summary>The stat list on building screens; the stats depend on the kind of building.</summary>
public sealed class UnitAttributes : Behaviour
{
    private List<AttributePanel>? m_AttributePanels;

    private List<AttributePanel> Panels => m_AttributePanels ??= Object.GetAllBelow<AttributePanel>(inactive: true);

    /// <param name="row">The current level.</param>
    /// <param name="next">If given, each stat also shows its gain.</param>
    public void Initialize(BuildingData row, BuildingData? next = null) =>
        Show(row, next == null ? null : (row, next), TypesOf(row));

    /// <summary>Shows the stats of a level that has just been reached, and what it added to the one before.</summary>
    public void InitializeReached(BuildingData from, BuildingData to) => Show(to, (from, to), TypesOf(to));

    public void Initialize(SoldierData row) =>
        Show(row, null, [AttributeType.HP, AttributeType.MoveSpeed, AttributeType.DPS, AttributeType.Range]);

    private static AttributeType[] TypesOf(BuildingData row) => row switch
    {
        _ when row.m_Name.Contains("HQ", StringComparison.Ordinal) => [AttributeType.HP, AttributeType.DPS],
        { m_Role: BuildingRole.Resource } when row.IsProducer() => [AttributeType.HP, AttributeType.ProductionRate, AttributeType.ProductionCapacity],
        { m_Role: BuildingRole.Resource } => [AttributeType.HP, AttributeType.StorageCapacity],
        { m_Role: BuildingRole.Turret } => [AttributeType.HP, AttributeType.DPS, AttributeType.Range],
        _ => [AttributeType.HP],
    };

    private void Show(UnitData row, (UnitData From, UnitData To)? gain, AttributeType[] types)
    {
        for (int i = 0; i < Panels.Count; i++)
        {
            Panels[i].Object.Active = i < types.Length;
            if (i >= types.Length)
                continue;
            Panels[i].Initialize(row, types[i]);
            if (gain is var (from, to))
                Panels[i].ShowGain(from, to);
        }
    }
}
