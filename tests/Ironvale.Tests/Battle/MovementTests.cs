/*
 * Plays small battles on a test range and checks where units go, whom they choose and what they
 * hit. A test usually places targets and obstacles, spawns the attackers, advances time with Step
 * or StepUntil, and then reads positions, targets or the Hits recorded so far. Many tests end on a
 * StepUntil with a limit in seconds, so that wait is itself the check. FenceYard and BuildWall
 * make bare obstacles that only block the way, while BuildRing makes walls that are units and can
 * be shot. The order of the steps matters, because a unit must often be committed to one thing
 * before the scene changes.
 */
using System.Numerics;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

public sealed class MovementTests : RangeTest
{
    [Theory]
    [InlineData("Troop_Deckhand01", 5, "SBuild_Outpost01", 20)]
    [InlineData("Troop_Bosun01", 4, "SDef_Cannon01", 12)]
    [InlineData("Troop_Bosun01", 3, "Troop_Opener01", 8)]
    public void A_crowd_around_one_target_strikes_it_and_stands_apart(string card, int squads, string victim, int leastHitting)
    {
        Unit target = SpawnWith(victim, Team.Defender, At(.5f, 4.5f));
        // The target has to outlast 25 seconds of fire from the whole crowd, or the soldiers would
        // walk off before they are measured.
        target.GetHealth().SetMaxHealth(1e7f);
        // The squads land 3 m apart from x = -9 on, so five of them stand at -9, -6, -3, 0 and 3.
        Unit[] crowd = [.. Enumerable.Range(0, squads).SelectMany(i => Spawn(card, Team.Attacker, At(i * 3 - 9, -9)))];

        Step(20);
        // Hits from the approach are dropped, so only soldiers who strike within the last five
        // seconds count.
        Hits.Clear();
        Step(5);

        Unit[] standing = [.. crowd.Where(static unit => !unit.IsMoving())];
        // Each pair is measured in both directions, which doesn't change the minimum. With fewer
        // than two soldiers at rest the sequence is empty and Min throws, so a crowd that keeps
        // milling about fails too.
        float nearest = (from a in standing from b in standing where a != b select Util.DistanceXZ(a.GetPosition(), b.GetPosition())).Min();
        Assert.True(nearest > 2 * crowd[0].GetHitBoxRadius(), $"Two stand {nearest} m apart");
        Assert.InRange(Hits.DistinctBy(static hit => hit.Hit.giverID).Count(), leastHitting, crowd.Length);
    }

    [Theory]
    [InlineData("Hero_Ottoline01")]
    [InlineData("Troop_Lobber01")]
    public void A_squad_with_longer_weapons_does_not_step_in_front_of_its_friends(string card)
    {
        // The friends start 2 m ahead and three seconds earlier, so they already stand before the
        // turret when the squad with the longer range arrives.
        Unit target = Dummy(Team.Defender, At(0, 6), "SDef_MGTurret01");
        Spawn("Troop_Deckhand01", Team.Attacker, At(0, -8));
        Step(3);
        Unit[] squad = Spawn(card, Team.Attacker, At(0, -10));
        Step(8);
        // The last argument is a tolerance: a member who has come more than half a metre closer
        // than its engage distance fails, and so does one who hangs back.
        Assert.All(squad, member => Assert.Equal(member.GetEngageDistance(), BraskUtil.DistanceBetweenUnits(member, target), .5));
    }

    [Fact]
    public void A_vehicle_that_turns_to_another_enemy_beside_a_friend_passes_the_friend_first()
    {
        // All three are in line along z: the vehicle at -10, its friend at 0 and the first enemy
        // at 25. The friend is therefore in the way from the start.
        Unit friend = Dummy(Team.Attacker, At(0, 0), "Veh_Hauler01"), first = Dummy(Team.Defender, At(0, 25));
        first.GetTargeting()!.AdjustPriority(100);
        Unit vehicle = Spawn("Veh_Hauler01", Team.Attacker, At(0, -10))[0];
        // The second enemy must appear only when the vehicle is level with its friend, less than 1
        // m short of the friend's centre. There a direct turn towards (4, 2) would cut through the
        // friend.
        StepUntil(() => vehicle.GetPosition().Z > friend.GetPosition().Z - 1, 20);
        Assert.Same(first, vehicle.GetTarget());

        Unit second = Dummy(Team.Defender, At(4, 2));
        second.GetTargeting()!.AdjustPriority(1000);
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == vehicle && landed.Hit.taker == second), 10);

        // The lower bound is the sum of both radii, so the two may touch but not overlap at the
        // moment of the hit.
        Assert.InRange(Util.DistanceXZ(vehicle.GetPosition(), friend.GetPosition()), vehicle.GetHitBoxRadius() + friend.GetHitBoxRadius(), 20);
    }

    [Fact]
    public void An_order_replaces_a_chase_that_has_just_begun()
    {
        Dummy(Team.Defender, At(0, 40));
        Unit unit = Spawn("Troop_Deckhand01", Team.Attacker, At(0, 0))[0];
        // The order has to arrive while the chase is fresh. The enemy is at z = 40 and the flare
        // at z = -6, so a destination left over from the chase lies on the opposite side.
        StepUntil(() => unit.GetCurrentAction() is MoveToTargetAction2, 5);

        CastFlare(At(0, -6), unit);
        Step(.2);

        // After a fifth of a second the unit has hardly moved, so its destination is checked and
        // not its position.
        Assert.InRange(Util.DistanceXZ(unit.GetDestination(), At(0, -6)), 0, 2);
    }

    /// <summary>Friends fight at the farther of two turrets. Where the player puts a unit, it takes the nearer one.</summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void A_unit_joins_friends_farther_away_once_its_target_has_fallen_but_not_after_an_order(bool hasWon, bool isSentBack, bool joins)
    {
        // From its place at (4, -4) the unit has about 8.2 m to the nearer turret and 12.8 m to
        // the farther one, so distance alone would never favour the farther.
        Unit nearer = Dummy(Team.Defender, At(6, 4), "SDef_MGTurret01"), farther = Dummy(Team.Defender, At(-6, 4), "SDef_MGTurret01");
        Spawn("Troop_Deckhand01", Team.Attacker, At(-6, -4));
        // The friends must already be doing damage before the unit appears, or there would be no
        // fight to join.
        StepUntil(() => DamageTo(farther) > 0, 10);

        Unit? first = hasWon ? Dummy(Team.Defender, At(4, -8), "SDef_MGTurret01") : null;
        Unit unit = Spawn("Hero_Grannik01", Team.Attacker, At(4, -4))[0];
        if (first != null)
        {
            StepUntil(() => unit.GetTarget() == first, 5);
            Strike(first, 1e6f);
        }

        if (isSentBack)
        {
            // The unit has to have joined its friends first, so that the order really takes it
            // away from the farther turret.
            StepUntil(() => Hits.Exists(landed => landed.Hit.giver == unit && landed.Hit.taker == farther), 10);
            CastFlare(At(4, -4), unit);
            // Waiting only for the order to end would succeed at once, in the frames before the
            // unit has taken it up. So the start is awaited first.
            StepUntil(() => unit.GetCurrentAction() is GoToAction2, 5);
            StepUntil(() => unit.GetCurrentAction() is not GoToAction2, 10);
        }

        Unit expected = joins ? farther : nearer;
        // Without a first victim this only demands some target. With one, it keeps the wait from
        // ending on an attack against the fallen turret.
        StepUntil(() => unit.GetCurrentAction() is BaseAttackAction2 && unit.GetTarget() != first, 10);
        Assert.Same(expected, unit.GetTarget());
    }

    /// <summary>Closes the ground around (0, -6), or only its first sides.</summary>
    private static void FenceYard(int sides = 4)
    {
        (float, float, float, float)[] fences = [(0, -10, 16, 1), (-8, -6, 1, 9), (8, -6, 1, 9), (0, -2, 16, 1)];
        // The order of the list decides what stays open: three sides leave out the one at z = -2,
        // which is the far side for somebody coming from below. The sides overlap at the corners,
        // so four of them leave no gap.
        foreach ((float x, float z, float width, float depth) in fences.Take(sides))
        {
            var fence = World.Create("Fence").Add<NavObstacle>();
            fence.Transform.Position = At(x, z);
            fence.Size = new Vector3(width, 1, depth);
        }
    }

    /// <summary>
    /// In the first two cases the turret is there from the start and the digger can stay below
    /// ground up to it. In the third he has eight seconds without any enemy, and the closed fence
    /// then keeps him out.
    /// </summary>
    [Theory]
    [InlineData(4, 0, true)]
    [InlineData(3, 0, true)]
    [InlineData(4, 8, false)]
    public void Diggers_get_into_a_yard_below_its_fence_unless_they_come_up_before_it(int sides, double start, bool getsIn)
    {
        FenceYard(sides);
        Unit digger = Spawn("Troop_Footing01", Team.Attacker, At(0, -18))[0];
        Step(start);
        Unit turret = Dummy(Team.Defender, At(0, -6), "SDef_MGTurret01");
        Step(6);
        Assert.Equal(getsIn, DamageTo(turret) > 0);
    }

    [Fact]
    public void Diggers_come_up_beside_a_turret_in_a_narrow_ring_of_walls()
    {
        Unit[] ring = BuildRing();
        Unit turret = Dummy(Team.Defender, At(.5f, .5f), "SDef_MGTurret01");
        Unit[] crew = Spawn("Troop_Footing01", Team.Attacker, At(0, -16));

        // Every digger must land a hit of his own, so one who comes up outside the ring and finds
        // no way in fails the test.
        StepUntil(() => Array.TrueForAll(crew, digger => Hits.Exists(landed => landed.Hit.giver == digger)), 12);

        // Undamaged walls show that the crew passed below them and did not shoot its way in.
        Assert.All(ring, static piece => Assert.Equal(0, DamageTo(piece)));
    }

    /// <summary>The near side of the first target closes a yard.</summary>
    [Fact]
    public void Diggers_come_up_where_they_can_walk_on_to_the_next_target()
    {
        FenceYard();
        // The fence at z = -2 meets the near side of the store. Who comes up there stands in the
        // closed yard and could never walk on to the turret at z = 12.
        Unit store = Dummy(Team.Defender, At(0, -1), "SBuild_OilStor01"), next = Dummy(Team.Defender, At(0, 12), "SDef_MGTurret01");
        Spawn("Troop_Footing01", Team.Attacker, At(0, -19));
        Step(12);
        // The store is felled by hand, so the test doesn't depend on how long the crew needs for
        // it.
        Strike(store, 1e6f);
        StepUntil(() => DamageTo(next) > 0, 20);
    }

    /// <summary>The spots nearest to the hero lie in a closed yard, and another enemy stands beside him.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(240)]
    public void An_order_holds_through_a_spell_and_past_spots_that_no_path_leads_to(int rate)
    {
        // The rate is set before anything is spawned or stepped, so the whole scene runs at it.
        FramesPerSecond = rate;
        FenceYard();
        Unit beside = Dummy(Team.Defender, At(0, -16)), ordered = Dummy(Team.Defender, At(0, 0));
        BattleInitData.Get().SetLeader(NameId.Of("Hero_Grannik01"));
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, -19))[0];
        BaseSpell rain = LoadSpell("Sp_Grannik_A01");
        // The hero must first be busy with the enemy 3 m away, so that the order has a rival to
        // hold out against.
        StepUntil(() => hero.GetTarget() == beside, 5);

        CastFlare(ordered.GetPosition(), hero);
        Step(1);
        rain.Transform.Position = ordered.GetPosition();
        // If the spell were refused, the rest would pass without having tested an order during a
        // spell.
        Assert.True(rain.BeginSpell());

        // The target of the attack itself is compared, so an attack still running against the
        // neighbour doesn't count.
        StepUntil(() => hero.GetCurrentAction() is BaseAttackAction2 attack && attack.GetTarget() == ordered, 30);
    }

    /// <summary>The squad is sent to the other element, far from the shore. A pond is nearer to the boat's goal than the sea.</summary>
    [Theory]
    [InlineData("Troop_Bosun01", 6, -16)]
    [InlineData("Veh_Trundle01", 6, -9)]
    [InlineData("Sea_Tug01", -6, 14)]
    public void An_order_that_leads_off_a_squads_ground_takes_it_to_the_shore(string card, float start, float goal)
    {
        Unit unit = Spawn(card, Team.Attacker, TestRange.Waterline + new Vector3(start, 0, -10))[0];
        var pond = World.Create("Pond").Add<BoxCollider>();
        pond.Size = new Vector3(10);
        // The pond reaches from 17 to 27 m inland. The boat's goal is 14 m inland, so the pond's
        // edge is only 3 m from it and the sea 14 m, and a search for the nearest water would pick
        // the pond.
        pond.Transform.Position = TestRange.Waterline + new Vector3(22, 0, 10);
        Shore.AddWater(pond);
        Step(2);
        CastFlare(TestRange.Waterline + new Vector3(goal, 0, 10), unit);
        // The squad starts about 21 m from this point of the shore, so it can't meet the condition
        // without having travelled.
        StepUntil(() => Util.DistanceXZ(unit.GetPosition(), TestRange.Waterline + new Vector3(0, 0, 10)) < 9, 12);
    }

    [Fact]
    public void A_boat_sails_round_the_island_when_ordered()
    {
        Unit kettle = Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore)[0];
        Step(2);
        CastFlare(At(24, -4), kettle);
        StepUntil(() => Util.DistanceXZ(kettle.GetPosition(), At(24, -4)) < 9, 60);
    }

    [Fact]
    public void A_boat_sails_to_the_gun_with_the_shorter_way()
    {
        Dummy(Team.Defender, At(25, 0), "SDef_SeaGun01");
        // This gun has the same x as the boat and lies 48 m along the coast, so no way round the
        // island is needed.
        Unit onThisCoast = Dummy(Team.Defender, TestRange.Offshore + new Vector3(0, 0, 48), "SDef_SeaGun01");
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        StepUntil(() => boat.GetTarget() != null, 5);
        Assert.Same(onThisCoast, boat.GetTarget());
    }

    [Fact]
    public void Boats_that_find_no_room_beside_a_gun_do_not_sail_a_long_way_to_its_far_side()
    {
        var breakwater = World.Create("Breakwater").Add<NavObstacle>();
        breakwater.Size = new Vector3(1, 1, 70);
        // The breakwater runs from z = -25 to 45, 3 m to the seaward side of the gun and the
        // boats. To reach the gun's far side a boat would have to sail round one of its ends.
        breakwater.Transform.Position = TestRange.Offshore + new Vector3(-3, 0, 10);
        Dummy(Team.Defender, TestRange.Offshore, "SDef_SeaGun01");
        Unit works = Dummy(Team.Defender, TestRange.Waterline + new Vector3(3, 0, 24), "SBuild_OilProd01");
        Unit[] boats = [.. Enumerable.Range(0, 6).SelectMany(i => Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore + new Vector3(0, 0, 10 + (5 * i))))];
        Step(25);
        // A boat beyond the breakwater's x has gone round it. The damage checked next shows that
        // the others did not merely wait but found the works to fire at.
        Assert.All(boats, boat => Assert.True(boat.GetPosition().X > breakwater.Transform.Position.X));
        Assert.NotEqual(0, DamageTo(works));
    }

    [Fact]
    public void An_order_holds_through_several_stuns()
    {
        // The enemy stands 9 m straight ahead of the soldier, while the order leads about 25 m
        // away diagonally. If a stun wiped out the order, he would stay with the enemy.
        Dummy(Team.Defender, At(-9, 0));
        Unit unit = Spawn("Troop_Deckhand01", Team.Attacker, At(-9, -9))[0];
        CastFlare(At(9, 9), unit);
        for (int stun = 0; stun < 3; stun++)
        {
            // Each stun lasts half a second, so from the second round on he has about one second
            // to resume his walk before he is stunned again.
            Step(1.5);
            Inflict(unit, Asset<StunAction2>(("m_Duration", .5f), ("m_Allowed", false)));
        }

        StepUntil(() => Util.DistanceXZ(unit.GetPosition(), At(9, 9)) < 3, 12);
    }

    [Theory]
    [InlineData(6)]
    [InlineData(9)]
    public void A_hero_stands_still_before_a_boat_that_it_cannot_reach(float metresOut)
    {
        Unit boat = Dummy(Team.Defender, TestRange.Waterline + new Vector3(-metresOut, HeightManager.WATER_HEIGHT, 0), "Sea_Tug01");
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, 0))[0];
        // Fifteen seconds let the hero finish any walk, so that what follows judges his final
        // state.
        Step(15);
        Assert.Same(boat, hero.GetTarget());
        int idle = 0;
        // One look could catch by chance a hero who switches between chasing and idling. A hundred
        // looks, with a step after each, expose him, and at most ten of them may find him busy.
        for (int frame = 0; frame < 100; frame++, Step(0))
            idle += hero.GetCurrentAction() is IdleAction2 ? 1 : 0;
        Assert.InRange(idle, 90, 100);

        // The boat comes 4 m nearer, from 6 to 2 m out or from 9 to 5. That he attacks now shows
        // that he stood still for want of reach and was not stuck.
        boat.Transform.Position += new Vector3(4, 0, 0);
        StepUntil(() => hero.GetCurrentAction() is BaseAttackAction2, 5);
    }

    [Theory]
    [InlineData("Troop_Deckhand01", 14, "SDef_SeaGun01", -7)]
    [InlineData("Sea_Lien01", -20, "SDef_Mortar01", 13)]
    public void Nobody_goes_to_the_shore_for_a_gun_beyond_it_that_is_out_of_reach(string card, float from, string gun, float at)
    {
        Unit target = Spawn(gun, Team.Defender, TestRange.Waterline + new Vector3(at, 0, 0))[0];
        Unit unit = Spawn(card, Team.Attacker, TestRange.Waterline + new Vector3(from, 0, 0))[0];
        // The gun must have been chosen as target first. Otherwise standing still would only mean
        // that the unit had not noticed it.
        StepUntil(() => unit.GetTarget() == target, 5);
        Vector3 start = unit.GetPosition();
        Step(12);
        // The positions must be exactly equal, so even one short step towards the shore fails.
        Assert.Equal(start, unit.GetPosition());
    }

    [Fact]
    public void A_soldier_who_is_stunned_at_the_first_step_sets_out_again_at_once()
    {
        Dummy(Team.Defender, At(0, 20));
        Unit unit = Spawn("Troop_Deckhand01", Team.Attacker, At(0, 0))[0];
        StepUntil(() => unit.GetCurrentAction() is MoveToTargetAction2, 5);
        Inflict(unit, Asset<StunAction2>(("m_Duration", .5f), ("m_Allowed", false)));
        StepUntil(() => unit.GetCurrentAction() is StunAction2, 1);
        // The stun itself takes half of this second, which leaves about half a second for setting
        // out again.
        StepUntil(() => unit.GetCurrentAction() is MoveToTargetAction2, 1);
    }

    [Fact]
    public void A_boat_fires_at_what_it_can_reach_before_waiting_for_what_it_cannot()
    {
        Unit inland = Spawn("SDef_Cannon01", Team.Defender, TestRange.Waterline + new Vector3(14, 0, 0))[0];
        Unit wall = Spawn("SDef_TrapWall01", Team.Defender, TestRange.Waterline + new Vector3(3, 0, 0))[0];
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        boat.GetHealth().SetMaxHealth(1e6f);
        // The cannon inland gets the higher priority, so the boat can prefer the wall only because
        // the cannon is out of its reach.
        inland.GetTargeting()!.AdjustPriority(100);

        StepUntil(() => wall.GetHealth().IsDead(), 40);

        Assert.Equal(0, DamageTo(inland));
        // With the wall gone nothing in reach is left, and the boat falls back on the target it
        // has to wait for.
        StepUntil(() => boat.GetTarget() == inland, 10);
    }

    [Fact]
    public void A_boat_shells_the_works_beside_it_before_it_sails_to_a_gun()
    {
        Unit works = Spawn("SBuild_OilProd01", Team.Defender, TestRange.Waterline + new Vector3(3, 0, 0))[0];
        Spawn("SDef_SeaGun01", Team.Defender, TestRange.Offshore - new Vector3(16, 0, 0));
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        // The wait ends with the boat's first hit, so the damage checked below tells which of the
        // two it fired at first.
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == boat), 10);
        Assert.NotEqual(0, DamageTo(works));
    }

    [Fact]
    public void A_boat_sent_to_a_building_far_inland_does_not_turn_back_for_another_one()
    {
        Unit near = Dummy(Team.Defender, TestRange.Waterline + new Vector3(14, 0, 3), "SDef_MGTurret01");
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        StepUntil(() => boat.GetTarget() == near, 5);
        Step(2);
        Unit wanted = Dummy(Team.Defender, TestRange.Waterline + new Vector3(16, 0, -8), "SDef_MGTurret01");
        // The weight of a flare is set directly, without casting one, so the boat gets the
        // preference without an order to move.
        boat.GetTargeting()!.GetPriorities().SetTargetPriority(wanted, PriorityTarget.Weight.Flare);
        StepUntil(() => boat.GetTarget() == wanted, 10);
        // Sixty looks a quarter of a second apart cover 15 seconds, so even a brief return to the
        // nearer turret is caught.
        for (int i = 0; i < 60; i++, Step(.25))
            Assert.Same(wanted, boat.GetTarget());
    }

    [Fact]
    public void A_boat_that_has_almost_arrived_does_not_turn_to_a_gun_out_of_range()
    {
        Unit works = Dummy(Team.Defender, TestRange.Offshore + new Vector3(0, 0, 30), "SBuild_OilProd01");
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        float range = boat.GetEngageDistance();
        // The boat is stopped 2 m before it could fire. The gun then appears behind it, 4 m beyond
        // its range, so going on to the works is the shorter way.
        StepUntil(() => BraskUtil.UnitsInRange(works, boat, range + 2), 20);
        Dummy(Team.Defender, boat.GetPosition() - Vector3.UnitZ * (range + 4), "SDef_SeaGun01");

        StepUntil(() => Hits.Count > 0, 15);

        Assert.Same(works, Hits[0].Hit.taker);
    }

    [Fact]
    public void A_boat_lets_a_walker_go_who_stays_inland()
    {
        Unit wall = Spawn("SDef_TrapWall01", Team.Defender, TestRange.Waterline + new Vector3(3, 0, 0))[0];
        wall.GetHealth().SetMaxHealth(1e6f);
        Unit boat = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        // This friend of the boat is bait: he stands 13 m further inland than the walker, within
        // the walker's perception radius of 20, and draws him away from the shore.
        Dummy(Team.Attacker, TestRange.Waterline + new Vector3(26, 0, 0));
        StepUntil(() => boat.GetTarget() == wall, 5);

        Unit walker = Spawn("Troop_SkarnTrooper01", Team.Defender, TestRange.Waterline + new Vector3(13, 0, 0))[0];
        walker.GetTargeting()!.m_PerceptionRadius = 20;
        walker.GetTargeting()!.AdjustPriority(100);
        StepUntil(walker.IsMoving, 2);
        Step(1.3);

        // The boat's choice only means something while the walker is still under way, so that is
        // checked first.
        Assert.True(walker.IsMoving());
        Assert.Same(wall, boat.GetTarget());
    }

    [Fact]
    public void A_squad_walks_round_to_the_open_side_of_its_target()
    {
        Unit target = SpawnWith("SBuild_Outpost01", Team.Defender, At(0, 0));
        target.GetHealth().SetMaxHealth(1e6f);
        var marker = World.Create("Marker").Add<ReserveTiles>();
        // The marker lies between the squad and the target. With a radius of 10 around z = -8 it
        // reaches from -18 to 2 and covers the side from which the squad comes.
        marker.Transform.Position = At(0, -8);
        marker.m_Radius = 10;
        Unit[] squad = Spawn("Troop_Bosun01", Team.Attacker, At(0, -20));

        // The count of different givers must equal the squad's size, so nobody may be left without
        // a place.
        StepUntil(() => Hits.Where(hit => hit.Hit.taker == target).DistinctBy(static hit => hit.Hit.giverID).Count() == squad.Length, 12);
    }

    [Fact]
    public void Soldiers_who_find_friends_in_their_place_take_another_on_their_side_of_a_wall()
    {
        Dummy(Team.Defender, At(0, 12), "SDef_MGTurret01");
        // The wall stretches from z = -14 to 46 at x = 2. A place just behind it is near in a
        // straight line, but the way there leads round one of its ends.
        BuildWall(At(2, 16), new Vector3(1, 1, 60));
        Unit[] soldiers = [.. Enumerable.Range(0, 3).SelectMany(i => Spawn("Troop_Deckhand01", Team.Attacker, At(-2, -4 - (4 * i))))];

        Step(10);

        Assert.All(soldiers, soldier => Assert.Contains(Hits, landed => landed.Hit.giver == soldier));
        // A soldier who had gone round the wall would have a greater x than the wall itself.
        Assert.All(soldiers, static soldier => Assert.True(soldier.GetPosition().X < At(2, 0).X));
    }

    /// <summary>The lane is hardly wider than the vehicle, which comes from the side.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(9)]
    public void A_vehicle_finds_a_narrow_lane_from_which_it_can_fire(float x)
    {
        Vector3 center = TestRange.Waterline + new Vector3(20, 0, 0);
        Unit target = Dummy(Team.Defender, center, "SDef_MGTurret01");
        Unit vehicle = Spawn("Veh_Hauler01", Team.Attacker, center + new Vector3(x, 0, -15))[0];
        foreach (int side in new[] { -1, 1 })
        {
            var marker = World.Create("Marker").Add<ReserveTiles>();
            marker.m_Radius = marker.m_Length = 20;
            // The inner edges of both markers lie at the vehicle's radius plus .2 m from the
            // middle, so the lane leaves it 20 cm on either side.
            marker.Transform.Position = center + new Vector3(side * (marker.m_Radius + vehicle.GetHitBoxRadius() + .2f), 0, -10);
        }

        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == vehicle && landed.Hit.taker == target), 15);
    }

    /// <summary>Its place is behind the target, in a yard that opens to the other side.</summary>
    [Fact]
    public void A_vehicle_stops_to_fire_where_it_first_comes_into_range()
    {
        // The three walls close the yard at x = 12 and z = 13 and -13, and leave it open below x =
        // -5. The vehicle at x = 20 has to drive round to that side.
        BuildWall(At(12, 0), new Vector3(2, 1, 26));
        BuildWall(At(4, 13), new Vector3(18, 1, 2));
        BuildWall(At(4, -13), new Vector3(18, 1, 2));
        Unit target = Dummy(Team.Defender, At(0, 0));
        Unit vehicle = Spawn("Veh_Hauler01", Team.Attacker, At(20, 2))[0];

        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == vehicle), 30);

        // The wait ended on the first hit, so this is about where the vehicle fired from: the open
        // side, beyond the target.
        Assert.True(vehicle.GetPosition().X < target.GetPosition().X);
    }

    /// <summary>The way round a wall leads away from the target at first, and towards others.</summary>
    [Theory]
    [InlineData(-16, false)]
    [InlineData(-10, true)]
    public void A_unit_on_a_long_way_round_turns_back_only_for_an_enemy_nearby(float x, bool turnsBack)
    {
        BuildWall(At(0, 0), new Vector3(2, 1, 24));
        Unit behind = Dummy(Team.Defender, At(14, 0));
        Unit walker = Spawn("Troop_Deckhand01", Team.Attacker, At(-3, 0))[0];
        // The other enemy may appear only once the walker is on the way round. It then stands 13
        // or 7 m from his starting point, and only the nearer one may turn him back.
        StepUntil(() => walker.GetPathing()!.IsOnDetour(), 5);

        Unit other = Dummy(Team.Defender, At(x, 0));
        Step(1);

        Assert.Same(turnsBack ? other : behind, walker.GetTarget());
    }

    /// <summary>The way round the wall to one of them leads out of range of him, but not of the other one.</summary>
    [Fact]
    public void A_healer_with_nobody_to_treat_does_not_march_to_and_fro_between_friends()
    {
        // The wall spans z = -7 to 2 and parts the healer from the second friend, who is about 6.7
        // m away. The first is 5 m away on the healer's own side.
        BuildWall(At(2, -2.5f), new Vector3(1, 1, 9));
        Dummy(Team.Attacker, At(0, -5));
        Dummy(Team.Attacker, At(6, -3));
        Unit healer = Spawn("Troop_Patcher01", Team.Attacker, At(0, 0))[0];

        Step(8);

        Assert.False(healer.IsMoving());
    }

    [Fact]
    public void A_fence_in_the_open_is_left_alone()
    {
        // The eight posts stand side by side from x = -3.5 to 3.5. The lobber is 2 m from them and
        // the headquarters far off, so the posts are the easier target by distance.
        Unit[] fence = [.. Enumerable.Range(0, 8).Select(i => Spawn("SDef_TrapWall01", Team.Defender, At(i - 3.5f, .5f))[0])];
        Unit headquarters = SpawnWith("SBuild_HQ01", Team.Defender, At(-25, 10));
        Spawn("Troop_Lobber01", Team.Attacker, At(2, 2.5f));

        StepUntil(() => DamageTo(headquarters) > 0, 20);

        Assert.All(fence, static post => Assert.Equal(0, DamageTo(post)));
    }

    /// <summary>Who is ordered inside leaves an easy target outside, even if the squad has just given the other one up.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0.0)]
    [InlineData(2.0)]
    public void A_squad_enters_through_the_first_gap_that_it_makes(double? orderAfter)
    {
        Unit[] ring = BuildRing();
        // Weak walls fall quickly, which leaves time within the limits for the walk through the
        // gap.
        foreach (Unit piece in ring)
            piece.GetHealth().SetMaxHealth(50);
        Unit enclosed = Dummy(Team.Defender, At(.5f, .5f));
        Unit[] squad = Spawn("Troop_Bosun01", Team.Attacker, At(0, -12));
        if (orderAfter is { } wait)
        {
            Unit easy = Dummy(Team.Defender, At(10, -12));
            Step(wait);
            CastFlare(enclosed.GetPosition(), squad);
            StepUntil(() => DamageTo(enclosed) > 0, 10);
            // The hits are never cleared here, so this also covers the wait before the order: the
            // easy target may not be fired at then either.
            Assert.Equal(0, DamageTo(easy));
        }

        StepUntil(() => DamageTo(enclosed) > 0, 10);

        // Exactly one piece may be gone. A fallen piece may already have been removed from the
        // world, so a missing one counts as well as a dead one.
        Assert.Single(ring, static piece => !piece.Exists() || piece.GetHealth().IsDead());
    }

    [Fact]
    public void Two_squads_that_land_apart_open_one_gap_together()
    {
        Unit[] ring = BuildRing();
        Dummy(Team.Defender, At(.5f, .5f));
        Spawn("Troop_Bosun01", Team.Attacker, At(-8, -9));
        // The second squad lands only after the first has begun on a piece, so there is a choice
        // for it to join.
        StepUntil(() => Array.Exists(ring, static piece => DamageTo(piece) > 0), 10);

        Unit[] others = Spawn("Troop_Bosun01", Team.Attacker, At(8, -9));
        StepUntil(() => Hits.Exists(landed => others.Contains(landed.Hit.giver)), 10);

        // One damaged piece in all means that both squads fire at the same one, although they
        // landed 16 m apart.
        Assert.Single(ring, static piece => DamageTo(piece) > 0);
    }

    [Fact]
    public void A_squad_leaves_its_wall_when_a_gap_opens_beside_it()
    {
        Unit[] ring = BuildRing();
        // The walls must withstand the squad's own fire, so that the only gap is the one made
        // below.
        foreach (Unit piece in ring)
            piece.GetHealth().SetMaxHealth(1e5f);
        Unit enclosed = Dummy(Team.Defender, At(.5f, .5f));
        Unit leader = Spawn("Troop_Bosun01", Team.Attacker, At(0, -12))[0];
        StepUntil(() => leader.GetTarget() is { } wall && DamageTo(wall) > 0, 12);

        Unit target = leader.GetTarget()!;
        Assert.Contains(target, ring);
        // The leader's own piece is left standing. He must give it up because a way has opened
        // beside it, not because his target has fallen.
        foreach (Unit piece in ring.Except([target]).OrderBy(piece => Util.DistanceXZ(piece.GetPosition(), target.GetPosition())).Take(4))
            Strike(piece, 1e6f);
        StepUntil(() => leader.GetTarget() == enclosed, 3);
    }

    [Fact]
    public void A_lobber_whose_target_falls_in_its_wind_up_leaves_a_lone_wall_alone()
    {
        Unit wall = Dummy(Team.Defender, At(2, 0), "SDef_TankTrap01"), next = Dummy(Team.Defender, At(0, 30));
        Unit near = Dummy(Team.Defender, At(0, 0));
        Unit lobber = Spawn("Troop_Lobber01", Team.Attacker, At(0, -8))[0];
        // The victim has to fall while the attack is already running, since that leaves the lobber
        // in mid-action with the wall 2 m beside the spot.
        StepUntil(() => lobber.GetCurrentAction() is AOEAttackAction2, 12);
        Strike(near, 1e6f);
        StepUntil(() => lobber.GetTarget() == next, 3);
        Assert.Equal(0, DamageTo(wall));
    }

    [Fact]
    public void A_squad_breaks_a_wall_where_the_player_sends_it()
    {
        Unit[] ring = BuildRing();
        Dummy(Team.Defender, At(.5f, .5f));
        Unit[] squad = Spawn("Troop_Bosun01", Team.Attacker, At(-6, -7));
        StepUntil(() => Array.Exists(ring, static piece => DamageTo(piece) > 0), 10);

        CastFlare(At(4, -5), squad);
        // A second damaged piece shows that the squad has left its first one and attacks the wall
        // again near the flare.
        StepUntil(() => ring.Count(static piece => DamageTo(piece) > 0) > 1, 6);
    }

    [Fact]
    public void Whom_a_wall_shuts_in_fires_at_it()
    {
        Unit[] ring = BuildRing();
        // The enemy outside has the higher priority, so the prisoner turns to the wall only
        // because no path leads out.
        Dummy(Team.Defender, At(10, 0)).GetTargeting()!.AdjustPriority(100);
        Unit prisoner = Spawn("Troop_Deckhand01", Team.Attacker, At(.5f, .5f))[0];

        StepUntil(() => prisoner.GetPathing()!.IsCutOff, 5);
        // The target may change a moment after the path is found to be cut off, so a tenth of a
        // second is allowed for it.
        Step(.1);
        Assert.Contains(prisoner.GetTarget(), ring);
    }

    /// <summary>He is sent into a ring of walls, or out of it.</summary>
    [Theory]
    [InlineData(-12, .5f, -3)]
    [InlineData(-1.5f, 12, 3)]
    public void A_soldier_goes_up_to_a_closed_wall_and_on_once_a_piece_of_it_has_fallen(float start, float goal, float wall)
    {
        Unit[] ring = BuildRing();
        // He is given only the action for orders, so he can't open the wall himself.
        Unit walker = SpawnWith("Troop_Bosun01", Team.Attacker, At(start, .5f), Asset<GoToAction2>(("m_Allowed", false)));

        GoToAction2.GoTo(walker, At(goal, .5f));
        Step(5);
        Assert.False(walker.IsMoving());
        Assert.InRange(Util.DistanceXZ(walker.GetPosition(), At(wall, .5f)), 0, 1.5f);

        // The piece in the east side falls in both cases. For the man inside it is the one before
        // him, while the man in the west has to walk round the ring to the gap.
        Strike(ring.MinBy(static piece => Util.DistanceXZ(piece.GetPosition(), At(3.5f, .5f)))!, 1e6f);
        Step(.2);
        // He has come to rest at the wall, so the order is given anew. The short step before it
        // lets the fallen piece take effect.
        GoToAction2.GoTo(walker, At(goal, .5f));
        StepUntil(() => Util.DistanceXZ(walker.GetPosition(), At(goal, .5f)) < .3f, 10);
    }

    /// <summary>Its goal lies just inside the far wall, so the nearest open ground is on the other side of the yard.</summary>
    [Fact]
    public void A_squad_sent_into_a_closed_yard_sets_off_and_goes_in_if_the_wall_falls_on_its_way()
    {
        FenceYard();
        Unit unit = Spawn("Troop_Deckhand01", Team.Attacker, At(0, 10))[0];
        CastFlare(At(0, -8), unit);
        // He must have set off, at least 4 m, while the yard is still closed. One who waits for an
        // open path never gets here.
        StepUntil(() => unit.GetPosition().Z < At(0, 6).Z, 5);

        // The fence removed is the one centred on (0, -2), which faces him. The goal at z = -8 is
        // then reached straight through it.
        World.Destroy(World.All<NavObstacle>().MinBy(static fence => Util.DistanceXZ(fence.Transform.Position, At(0, -2)))!.Object);
        StepUntil(() => Util.DistanceXZ(unit.GetPosition(), At(0, -8)) < 3, 10);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Destinations_are_searched_at_the_same_pace_at_any_frame_rate(int framesPerSecond)
    {
        FramesPerSecond = framesPerSecond;
        Unit[] walkers =
        [
            .. from i in Enumerable.Range(0, 9)
               select SpawnWith("Troop_Deckhand01", Team.Attacker, At(i * 2.5f - 10, -8), Asset<GoToAction2>(("m_Allowed", false))),
        ];
        MovementManager.GetInstance();
        Step(1);
        // All nine ask for a way at the same moment, so the searches have to queue.
        foreach (Unit walker in walkers)
            GoToAction2.GoTo(walker, walker.GetPosition() + Vector3.UnitZ * 10);

        Step(2 / 30.0);

        // Two thirtieths of a second are two frames at 30 per second and four at 60, yet six
        // searches must be done either way, which is three per thirtieth. A destination more than
        // 1 m off marks a walker whose search is finished.
        Assert.Equal(6, walkers.Count(static walker => Util.DistanceXZ(walker.GetDestination(), walker.GetPosition()) > 1));
    }

    [Fact]
    public void A_forced_move_passes_several_points_in_one_frame_and_ends_on_the_last()
    {
        Unit unit = SpawnWith("Troop_Deckhand01", Team.Attacker, At(0, 0), Asset<ForceMoveAction2>(("m_Allowed", false)));
        // The first two legs are only 2 cm each, far less than a unit covers in a frame, and the
        // last is 3 m.
        ForceMoveAction2.GoTo(unit, [At(.02f, 0), At(.04f, 0), At(.04f, 3)]);

        Step(2 / 30.0);
        // An x of exactly .04 shows that both short legs are done and that none of the last leg
        // drifts sideways.
        Assert.Equal((At(.04f, 3), At(.04f, 0).X), (unit.GetDestination(), unit.GetPosition().X));

        // StepUntil returns the seconds that passed, so this checks the pace over the last leg
        // too. A pause at each point would make it too long.
        Assert.InRange(StepUntil(() => unit.GetCurrentAction() == null), .9, 1.1);
        Assert.Equal(At(.04f, 3), unit.GetPosition());
    }

    /// <summary>
    /// Makes an obstacle that no unit can shoot down, unlike the pieces of BuildRing. The size is
    /// the full extent around the centre: a depth of 24 around z = 0 reaches from -12 to 12.
    /// </summary>
    private static void BuildWall(Vector3 center, Vector3 size)
    {
        var wall = World.Create("Wall").Add<NavObstacle>();
        wall.Transform.Position = center;
        wall.Size = size;
    }

    /// <summary>A square of wall, 7 m wide.</summary>
    private Unit[] BuildRing() =>
    [
        .. from x in Enumerable.Range(-3, 7)
           from z in Enumerable.Range(-3, 7)
           where Math.Max(Math.Abs(x), Math.Abs(z)) == 3
           select Spawn("SDef_TrapWall01", Team.Defender, At(x + .5f, z + .5f))[0],
    ];
}
