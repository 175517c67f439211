using Ironvale.ContentBuild.Data;
using Ironvale.Rules;
using Xunit;

namespace Ironvale.ContentBuild.Tests;

public sealed class BasePlannerTests(BasePlannerTests.Design design) : IClassFixture<BasePlannerTests.Design>
{
    public sealed class Design
    {
        public DesignSheets Sheets { get; } = DesignSheets.Build(Path.Combine(DesignSheetsTests.FindContent(), "data"));
    }

    private DesignTables Tables => design.Sheets.Tables;

    [Theory]
    [InlineData(Faction.Brask, 3)]
    [InlineData(Faction.Skarn, 6)]
    [InlineData(Faction.Brask, 12)]
    [InlineData(Faction.Skarn, 20)]
    public void A_headquarters_has_room_for_all_that_it_allows(Faction faction, int hq)
    {
        List<PlacedBuilding> plan = BasePlanner.PlanFull(Tables, faction, hq, 1, 1, new Random(hq));

        foreach (BuildingRestriction row in Tables.BuildingRestrictions.GetValues().Where(row => row.m_ID[0] == (faction == Faction.Brask ? 'B' : 'S')))
            Assert.Equal((row.m_ID, row.m_Limit[hq]), (row.m_ID, plan.Count(placed => placed.Building.m_Name == row.m_ID)));
        AssertSound(plan);
        Assert.Equal(plan, BasePlanner.PlanFull(Tables, faction, hq, 1, 1, new Random(hq)));
    }

    [Fact]
    public void Every_PvE_battle_has_a_base()
    {
        Assert.Empty(Tables.PveMaps.GetValues().Select(map => map.m_MapID).Except(design.Sheets.Camps.All.Select(camp => camp.MapID)));
        foreach (CampBase camp in design.Sheets.Camps.All)
        {
            Assert.Single(camp.Buildings, placed => placed.Building.IsHQ());
            AssertSound(camp.Buildings);
        }
    }

    private static void AssertSound(IReadOnlyList<PlacedBuilding> plan)
    {
        for (int i = 0; i < plan.Count; i++)
        {
            for (int j = 0; j < i; j++)
                Assert.False(PlaceOf(plan[i]).Overlaps(PlaceOf(plan[j])), $"{plan[i]} stands in {plan[j]}");
        }

        foreach (PlacedBuilding client in plan.Where(placed => placed.Building.m_Name.EndsWith("Lamp", StringComparison.Ordinal)))
        {
            Assert.Contains(plan, placed => placed.Building.m_Name.EndsWith("Dynamo", StringComparison.Ordinal)
                && MathF.Pow(placed.X - client.X, 2) + MathF.Pow(placed.Z - client.Z, 2) <= BasePlanner.POWER_RANGE * BasePlanner.POWER_RANGE);
        }
    }

    private static Footprint PlaceOf(PlacedBuilding placed) => Footprint.Of(placed.Building, placed.X, placed.Z);
}
