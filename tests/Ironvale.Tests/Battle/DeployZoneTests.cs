/*
 * Checks where troops may be dropped, by asking the DeployZoneManager of a running fight. The
 * constructor starts the fight and fetches the manager only once fighting has begun; xUnit builds
 * the class anew for each test, so a turret felled in one test still stands in the next. The tests
 * ask for the state of tiles, and try drops that must snap or be refused.
 */
using System.Numerics;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>On the first camp, one of whose turrets stands at (0, −17) before the south beach.</summary>
public sealed class DeployZoneTests : WholeGameTest
{
    private readonly DeployZoneManager m_Zones;

    public DeployZoneTests()
    {
        GameWorld.RegisterMaterials();
        Fight fight = FightStart.Begin(new FightOptions { Row = "Camp_B01", Squad = ["Troop_Deckhand01"] });
        RunUntil(() => fight.IsFighting);
        m_Zones = DeployZoneManager.Get()!;
    }

    [Fact]
    public void Rings_block_the_ground_except_beaches_and_fall_with_their_building()
    {
        (int X, int Z, MovementElement Element, bool Free, DeployableState State)[] cases =
        [
            (8, -19, MovementElement.Land, false, DeployableState.Blocked),
            (8, -19, MovementElement.Land, true, DeployableState.Deployable),
            (-3, -12, MovementElement.Land, true, DeployableState.Blocked),
            (5, -24, MovementElement.Land, false, DeployableState.Deployable),
            (5, -24, MovementElement.Sea, false, DeployableState.CantPathTo),
            (-17, -15, MovementElement.Sea, false, DeployableState.Deployable),
            (3, 20, MovementElement.Land, true, DeployableState.NotPlayable),
        ];
        // Tile (8, −19) lies about 8.2 from the turret and turns Deployable once Free is set,
        // whereas (−3, −12), about 5.8 away, stays Blocked even then.
        Assert.All(cases, c => Assert.Equal(c.State, m_Zones.GetDeployableState(new TileManager.Tile(c.X, c.Z), c.Element, c.Free)));

        // The smallest Z picks the southernmost turret, the one that guards the beach.
        Unit turret = BuildingUnit.GetAllOnScreen().Where(static building => building.GetBuildingData()!.m_Role == BuildingRole.Turret)
            .MinBy(static building => building.GetPosition().Z)!;
        HitManager.ApplyHit(new Hit(null, turret, new AttackInfo(1e6f)));
        Idle(1);
        // The same query gave Blocked in the table above, so the fallen turret alone accounts for
        // the change.
        Assert.Equal(DeployableState.Deployable, m_Zones.GetDeployableState(new TileManager.Tile(8, -19), MovementElement.Land, false));
    }

    [Fact]
    public void A_drop_near_the_zone_snaps_into_it_and_one_far_away_is_refused()
    {
        SoldierData card = SoldierDB.Get(NameId.Of("Troop_Deckhand01"))!;

        Assert.True(m_Zones.CheckDropZone(new Vector3(6, 0, -19), card, out Vector3 snapped));
        // The lower bound of 1 proves that the point really moved; a drop accepted where it was
        // would give 0.
        Assert.InRange(Util.DistanceXZ(snapped, new Vector3(6, 0, -19)), 1, 3);
        Assert.False(m_Zones.CheckDropZone(new Vector3(6, 0, -15), card, out Vector3 refused));
        Assert.InRange(Util.DistanceXZ(refused, new Vector3(6, 0, -15)), 0, .75f);
    }

    [Fact]
    public void The_marker_of_a_drop_that_snaps_out_of_the_water_lies_on_the_beach()
    {
        var water = new Vector3(12, 0, -28);
        // Makes sure that the point is in the water, or the snap below would prove nothing.
        Assert.Equal(MovementElement.Sea, Shore.GetElement(water));

        Assert.True(m_Zones.UpdateDropZone(water, SoldierDB.Get(NameId.Of("Troop_Deckhand01"))!, out _));

        Assert.InRange(World.All<DeployScale>().Single().Transform.Position.Y, 0, 1);
    }
}
