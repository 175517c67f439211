/*
 * Checks the bases that BasePlanner lays out, and the hand-made camps, against the rules of the
 * real design tables. The tables are built once in the Design fixture and shared, since xUnit
 * creates a new test object for each case. Full plans are compared with the building limits,
 * generated bases with the wider set of rules in AssertLegal. Both paths, and the camps, end in
 * AssertSound, which demands that no footprints overlap and that consumers have power.
 */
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
        // The level also seeds the random numbers and picks the variant, so a failing case fails
        // again in the same way.
        IReadOnlyList<PlacedBuilding> plan = BasePlanner.PlanFull(Tables, faction, hq, hq % GeneratedBase.VARIANTS, new Random(hq)).Buildings;

        // Limits are indexed directly by headquarters level. The row's ID is part of both tuples
        // only so that a failure names the building.
        foreach (BuildingRestriction row in GetLimits(faction).Where(row => !row.m_ID.EndsWith("TankTrap", StringComparison.Ordinal)))
            Assert.Equal((row.m_ID, row.m_Limit[hq]), (row.m_ID, plan.Count(placed => placed.Building.m_Name == row.m_ID)));
        AssertSound(plan);
    }

    [Fact]
    public void Every_generated_base_is_legal_powered_and_unlike_the_others()
    {
        Dictionary<GeneratedBase, BasePlan> plans = GeneratedBase.All.ToDictionary(generated => generated, generated => generated.Plan(Tables));

        Assert.Equal(152, plans.Count);
        Assert.All(plans, entry => AssertLegal(entry.Key, entry.Value));
        // Bases of the same level are compared in both directions, across factions too, so neither
        // may have turret positions that are just a subset of the other's.
        Assert.All(plans, entry => Assert.All(
            plans.Where(other => other.Key != entry.Key && other.Key.HqLevel == entry.Key.HqLevel),
            other => Assert.True(GetGuns(entry.Value).Except(GetGuns(other.Value)).Any(), $"{entry.Key.Name} is like {other.Key.Name}")));
        // Planning the same base again must give the same buildings, so a plan may not depend on
        // state left by an earlier one.
        Assert.Equal(plans.Last().Value.Buildings, plans.Last().Key.Plan(Tables).Buildings);

        static IEnumerable<(float, float)> GetGuns(BasePlan plan) =>
            plan.Buildings.Where(placed => placed.Building.m_Role == BuildingRole.Turret).Select(placed => (placed.X, placed.Z));
    }

    [Fact]
    public void Every_PvE_battle_has_a_base()
    {
        // This looks for maps without a camp; a camp without a map would pass.
        Assert.Empty(Tables.PveMaps.GetValues().Select(map => map.m_MapID).Except(design.Sheets.Camps.All.Select(camp => camp.MapID)));
        foreach (CampBase camp in design.Sheets.Camps.All)
        {
            Assert.Single(camp.Buildings, placed => placed.Building.IsHQ());
            AssertSound(camp.Buildings);
        }
    }

    private IEnumerable<BuildingRestriction> GetLimits(Faction faction) =>
        Tables.BuildingRestrictions.GetValues().Where(row => row.m_ID[0] == (faction == Faction.Brask ? 'B' : 'S'));

    private void AssertLegal(GeneratedBase generated, BasePlan plan)
    {
        int hq = generated.HqLevel;
        Assert.Equal(hq, Assert.Single(plan.Buildings, placed => placed.Building.IsHQ()).Building.m_Level);
        // A generated base uses 70 to 95 percent of the movable buildings that its level allows.
        Assert.InRange((double)plan.Buildings.Count(placed => placed.Building.CanMove()) / GetLimits(generated.Faction).Sum(row => row.m_Limit[hq]), 0.7, 0.95);
        foreach (PlacedBuilding placed in plan.Buildings)
        {
            BuildingData row = placed.Building;
            PlacedBuilding[] others = [.. plan.Buildings.Where(other => other != placed)];
            Assert.True(BuildingPlaces.IsFree(Tables, row, placed.X, placed.Z, plan.AreaLevel, others, plan.Walls.Select(wall => wall.GetFootprint())));
            // The building itself isn't among the others, hence the strict comparison: with a
            // limit of 3, two others pass and three fail.
            Assert.True(!row.CanMove() || others.Count(other => other.Building.m_Name == row.m_Name) < Tables.BuildingRestrictions.GetLimit(row.m_Name, hq));
            BuildingData first = (BuildingData)Tables.GetCardDataByName(row.m_Name)!;
            // Buildings may lag behind, but by no more than two headquarters levels.
            Assert.InRange(row.m_Level, BasePlanner.GetLevelFor(Tables, first, hq - 2), BasePlanner.GetLevelFor(Tables, first, hq));
        }

        AssertSound(plan.Buildings);
        Assert.NotEmpty(plan.Walls);
        // Below level 3 it's enough that either the hero or the garrison is missing; from level 3
        // on both must be there. Air units and helipads follow the same pattern at level 6.
        Assert.Equal(hq >= 3, generated.GetHero(Tables) != null && plan.Buildings.Any(placed => placed.Building.IsGarrison()));
        Assert.Equal(hq >= 6, generated.GetAirUnit(Tables) != null && plan.Buildings.Any(placed => placed.Building.IsHelipad()));
    }

    private static void AssertSound(IReadOnlyList<PlacedBuilding> plan)
    {
        for (int i = 0; i < plan.Count; i++)
        {
            // Starting j below i visits each pair once and never compares a building with itself.
            for (int j = 0; j < i; j++)
                Assert.False(plan[i].GetFootprint().Overlaps(plan[j].GetFootprint()), $"{plan[i]} stands in {plan[j]}");
        }

        foreach (PlacedBuilding client in plan.Where(placed => BasePlanner.NeedsPower(placed.Building)))
        {
            // Distance is measured between positions, not footprints, and squared on both sides to
            // avoid a root. One dynamo may serve any number of consumers.
            Assert.Contains(plan, placed => placed.Building.m_Name.EndsWith("Dynamo", StringComparison.Ordinal)
                && MathF.Pow(placed.X - client.X, 2) + MathF.Pow(placed.Z - client.Z, 2) <= BasePlanner.POWER_RANGE * BasePlanner.POWER_RANGE);
        }
    }
}
