namespace Ironvale.Game;

/// <summary>Events of construction.</summary>
public sealed partial class BraskAnalyticsManager
{
    public void BuildingUpgradeStartedAnalytics(PlayerBuilding building) => Send("building_upgrade_start", () => DescribeUpgrade(building).With(new()
    {
        ["building_upgrade_time"] = building.GetData().m_BuildTime,
        ["building_upgrade_instant"] = building.IsInstantBuilding,
        ["building_diamond_cost"] = building.GetData().m_CostInstantPremium,
    }));

    public void BuildingUpgradeCompletedAnalytics(PlayerBuilding building, bool usedSpeedUp, int gemCost) =>
        Send("building_upgrade_complete", () => DescribeUpgrade(building).With(new()
        {
            ["completion_sped_up"] = usedSpeedUp,
            ["building_upgrade_time"] = building.GetData().m_BuildTime,
            ["building_diamond_used"] = gemCost,
        }));

    public AnalyticsPayload? CreateSpeedupUsedAnalytics(PlayerBuilding building, ItemData item, float timeRemaining) => Build(() =>
        new AnalyticsPayload { ["speedup_type_used"] = (float)ItemCollection.SpeedUpSeconds(item.ID) }
            .With(DescribeBuilding(building))
            .With(new() { ["building_time_remaining"] = timeRemaining }));

    public void SpeedupUsedAnalytics(AnalyticsPayload? payload) => Send("speedup_used", payload);

    private static AnalyticsPayload DescribeBuilding(PlayerBuilding building) => new()
    {
        ["building_name"] = building.GetData().m_Name,
        ["building_class"] = building.GetData().m_Class.ToString(),
        ["building_level"] = building.GetData().m_Level,
    };

    private static AnalyticsPayload DescribeUpgrade(PlayerBuilding building) => DescribeBuilding(building).With(new()
    {
        ["building_oil_cost"] = building.GetData().m_CostResourceOil,
        ["building_intel_cost"] = building.GetData().m_CostResourceIntel,
    });
}
