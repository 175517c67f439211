/*
 * Plays short battles on a test range and checks units that come out of, arrive with or climb into
 * other units: crews of buildings, helpers called by cards, heroes in vehicles and boats, and
 * skills that run on a timer. A test places its units, steps the battle for a fixed time or until
 * a condition holds, and then reads targets, positions, damage and landed hits. The helpers for
 * this come from the base class; its Hits list is searched by giver and taker to learn who really
 * fought. Garrisons are chosen through a shared BattleInitData, which the tests fill before they
 * spawn the building.
 */
using System.Globalization;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Units that bring other units: guards, garrisons, summons and riders.</summary>
public sealed class CrewTests : RangeTest
{
    [Theory]
    [InlineData("BDef_Barracks01", "Troop_Volunteer", 2)]
    [InlineData("SDef_Barracks05", "Troop_Intern", 4)]
    [InlineData("BDef_Bunker01", "Troop_OldBosun", 1)]
    [InlineData("SDef_Bunker01", "Troop_SeniorOpener", 1)]
    [InlineData("BDef_Loft01", "Air_Gull", 2)]
    [InlineData("SDef_Loft03", "Air_Tally", 3)]
    [InlineData("BBuild_HeroPost01", "Hero_Vessaline", 1)]
    [InlineData("SBuild_HeroPost01", "Hero_Vessaline", 1)]
    [InlineData("BBuild_Helipad01", "Air_Postcopter", 1)]
    [InlineData("SBuild_Helipad01", "Air_Postcopter", 1)]
    public void Buildings_send_their_crew_against_an_attacker_in_range(string card, string crew, int count)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Vessaline01"));
        BattleInitData.Get().SetGarrisonAirUnit(NameId.Of("Air_Postcopter01"));
        Unit building = Spawn(card, Team.Defender, At(0, -4))[0];
        // A building without a PowerAction2 skips the whole call, arguments included, so no dynamo
        // is spawned for it.
        building.GetAction<PowerAction2>()?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(5, -4))[0].Get<PowerServerBehaviour>()!);
        Step(3);
        // The plane of a helipad stands on its pad from the start, while the other crews stay
        // indoors until an enemy shows up.
        Assert.Equal(card.Contains("Helipad", StringComparison.Ordinal) ? 1 : 0, Living(crew).Length);

        Dummy(Team.Attacker, At(0, 4), "Troop_Deckhand01");
        Step(15);
        Assert.Equal(count, Living(crew).Length);
        // One hit from somebody is not enough: each member of the crew has to appear as the giver
        // of a hit.
        Assert.All(Living(crew), member => Assert.Contains(Hits, found => found.Hit.giver == member));
    }

    [Theory]
    [InlineData("BDef_Bunker01", "Troop_OldBosun")]
    [InlineData("SBuild_HeroPost01", "Hero_Adjuster")]
    public void A_garrison_that_cannot_fight_a_plane_comes_out_for_others(string card, string crew)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Adjuster01"));
        Unit building = Spawn(card, Team.Defender, At(0, -4))[0];
        building.GetAction<PowerAction2>()?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(5, -4))[0].Get<PowerServerBehaviour>()!);
        Dummy(Team.Attacker, At(0, 0), "Air_Postcopter01");
        Step(5);
        // Five seconds with just the plane in reach must bring nobody out; otherwise the wait
        // below would prove nothing about the deckhand.
        Assert.Empty(Living(crew));

        Dummy(Team.Attacker, At(0, 2), "Troop_Deckhand01");
        StepUntil(() => Living(crew).Length == 1, 10);
    }

    /// <summary>
    /// The rows put the attacker at the side, at the front and at the back, about ten metres off,
    /// so that a crew has to leave its door and walk round the building in at least some of them.
    /// </summary>
    [Theory]
    [InlineData("BDef_Barracks01", "Troop_Volunteer", 10.5f, 0)]
    [InlineData("SDef_Barracks01", "Troop_Intern", 0, 10)]
    [InlineData("SBuild_HeroPost01", "Hero_Vessaline", 0, -11)]
    public void Guards_fight_those_who_shoot_at_their_building_from_behind(string card, string crew, float x, float z)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Vessaline01"));
        Spawn(card, Team.Defender, At(0, 0));
        Dummy(Team.Attacker, At(x, z), "Troop_Lobber01");
        Step(10);
        // Assert.All passes on an empty array, so without this line a crew that stayed at home
        // would pass.
        Assert.NotEmpty(Living(crew));
        Assert.All(Living(crew), member => Assert.Contains(Hits, found => found.Hit.giver == member));
    }

    [Theory]
    [InlineData("BDef_Loft01", 13)]
    [InlineData("BDef_Bunker01", 8)]
    [InlineData("SBuild_HeroPost01", 10)]
    public void A_crew_that_has_beaten_one_attacker_defends_its_building_against_the_next_on_the_other_side(string card, float distance)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Adjuster01"));
        Unit building = Spawn(card, Team.Defender, At(0, 0))[0];
        building.GetAction<PowerAction2>()?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(5, 0))[0].Get<PowerServerBehaviour>()!);
        // The first attacker stands at +distance and the second at -distance, for instance at z =
        // 13 and then z = -13 for the loft, so the crew has to cross to the other side.
        foreach (float side in new[] { distance, -distance })
        {
            Unit attacker = Dummy(Team.Attacker, At(0, side));
            Step(15);
            Assert.True(DamageTo(attacker) > 0, $"{side}");
            // Taken out of the world only after its damage has been read. With it gone, the next
            // attacker is the sole enemy.
            World.Destroy(attacker.Object);
        }
    }

    [Fact]
    public void Gulls_go_on_to_the_next_gun_and_spare_the_walls()
    {
        // Seven walls from x = -3.6 to 3.6 lie between the hauler at z = -4 and the five guns at z
        // = 8, so the gulls meet the walls first and have to pass them by.
        Unit[] walls = [.. Enumerable.Range(-3, 7).Select(i => Dummy(Team.Defender, At(i * 1.2f, 3), "SDef_TankTrap01"))];
        Unit[] guns = [.. Enumerable.Range(-2, 5).Select(i => Dummy(Team.Defender, At(i * 2.3f, 8), "SDef_MGTurret01"))];
        Spawn("Veh_Hauler01", Team.Attacker, At(0, -4));
        StepUntil(() => Living("Air_Gull").Length == 2, 20);
        // Counts from 1, so four of the five guns are felled and one is left for the gulls to turn
        // to at the end.
        for (int fallen = 1; fallen < guns.Length; fallen++)
        {
            StepUntil(() => Living("Air_Gull")[0].GetTarget() is { } gun && DamageTo(gun) > 0, 20);
            // The target is read again here and cannot be null, because the condition that ended
            // the wait has just found one.
            Strike(Living("Air_Gull")[0].GetTarget()!, 1e6f);
            Step(3);
        }

        Assert.All(walls, static wall => Assert.Equal(0, DamageTo(wall)));
    }

    /// <summary>A hero would kill one after the other; guards are replaced as long as their barracks stands.</summary>
    [Theory]
    [InlineData("SBuild_HeroPost01", "Hero_Adjuster", true)]
    [InlineData("SDef_Barracks01", "Troop_Intern", false)]
    public void Attackers_of_a_building_turn_to_its_hero_but_not_to_its_guards(string card, string crew, bool turn)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Adjuster01"));
        Unit building = Spawn(card, Team.Defender, At(0, 5))[0];
        Unit[] attackers = [.. Spawn("Troop_Deckhand01", Team.Attacker, At(0, -8)), .. Spawn("Troop_Lobber01", Team.Attacker, At(4, -8))];
        // Attackers and building get enough health to outlast the fight, so that a change of
        // target comes from a decision and not from a death.
        foreach (Unit unit in attackers.Append(building))
            unit.GetHealth().SetMaxHealth(1e5f);

        // The crew has to land a hit before the attackers have a reason to turn; the second after
        // it gives them time to choose.
        StepUntil(() => Living(crew).Any(member => Hits.Exists(landed => landed.Hit.giver == member)), 20);
        Step(1);

        // With turn false the inequality must be false as well, which means that each attacker
        // still aims at the building.
        Assert.All(attackers, attacker => Assert.Equal(turn, attacker.GetTarget() != building));
    }

    /// <summary>
    /// The two rows with the oil store differ only in the order, so they show that the flare keeps
    /// the squad from turning. The turret row has no order and still expects no turn.
    /// </summary>
    [Theory]
    [InlineData("SBuild_OilStor01", false, true)]
    [InlineData("SBuild_OilStor01", true, false)]
    [InlineData("SBuild_HeroPost01", false, true)]
    [InlineData("SDef_MGTurret01", false, false)]
    public void A_squad_attacked_from_nearby_fights_back_unless_it_has_orders_or_is_at_a_gun(string card, bool isOrdered, bool turns)
    {
        Unit building = Dummy(Team.Defender, At(0, 5), card);
        Unit[] squad = Spawn("Troop_Bosun01", Team.Attacker, At(0, -2));
        foreach (Unit member in squad)
            member.GetHealth().SetMaxHealth(1e5f);
        if (isOrdered)
            CastFlare(building.GetPosition(), squad);
        // The whole squad must be at work on the building before the guards appear, or it might
        // pick them as its first target.
        StepUntil(() => squad.All(member => Hits.Exists(landed => landed.Hit.giver == member)), 10);

        // The squad came from z = -2 towards z = 5, so three metres less in z puts the guards at
        // its back.
        Unit[] guards = Spawn("Troop_Intern01", Team.Defender, squad[0].GetPosition() - new Vector3(0, 0, 3));
        StepUntil(() => guards.Any(guard => Hits.Exists(landed => landed.Hit.giver == guard)), 5);
        Step(3);
        Assert.Equal(turns, guards.Any(guard => DamageTo(guard) > 0));
    }

    [Fact]
    public void A_squad_at_a_store_helps_the_one_beside_it()
    {
        Dummy(Team.Defender, At(0, 7), "SBuild_OilStor01");
        Unit[] helpers = Spawn("Troop_Deckhand01", Team.Attacker, At(-3, 0)), victims = Spawn("Troop_Deckhand01", Team.Attacker, At(3, 0));
        foreach (Unit victim in victims)
            victim.GetHealth().SetMaxHealth(1e5f);
        // The helpers must be busy with the store first, so that a later hit on the guard shows
        // that they left it.
        StepUntil(() => helpers.All(helper => Hits.Exists(landed => landed.Hit.giver == helper)), 10);

        // Stands on the far side of the victims as seen from the helpers, two metres from a
        // victim, so that it goes for the victims.
        Unit guard = Dummy(Team.Defender, victims[0].GetPosition() + new Vector3(2, 0, 0), "Troop_Stapler01");
        StepUntil(() => victims.Any(victim => victim == guard.GetTarget()), 5);
        // Hits by the victims themselves do not count here; the giver has to be one of the
        // helpers.
        StepUntil(() => Hits.Exists(landed => landed.Hit.taker == guard && helpers.Contains(landed.Hit.giver)), 5);
    }

    [Theory]
    [InlineData("SDef_Bunker01", "Troop_SeniorOpener", "Troop_Lobber01", 7)]
    [InlineData("SBuild_HeroPost01", "Hero_Adjuster", "Troop_Lobber01", 9)]
    [InlineData("SBuild_HeroPost01", "Hero_Vessaline", "Air_Postcopter01", 12)]
    [InlineData("BDef_Barracks01", "Troop_Volunteer", "Troop_Lobber01", 10.5f)]
    public void A_crew_gets_out_although_other_buildings_close_every_way_from_its_door(string card, string crew, string attacker, float distance)
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of($"{crew}01"));
        Spawn(card, Team.Defender, At(0, 0));
        // Builds a closed square of walls four cells out, with i running from -4 to 4 along each
        // side. The set drops a pair that two sides name in the same pass: at i = -4, (-4, -4)
        // comes up twice but gets one wall.
        foreach (int i in Enumerable.Range(-4, 9))
        {
            foreach ((int x, int z) in new HashSet<(int, int)> { (i, -4), (i, 4), (-4, i), (4, i) })
                Spawn("SDef_TrapWall01", Team.Defender, At(x + .5f, z + .5f));
        }

        // Planes fly over buildings, where no path leads.
        if (attacker.StartsWith("Air_", StringComparison.Ordinal))
            Spawn("SBuild_MetalStor01", Team.Defender, At(0, distance));
        Dummy(Team.Attacker, At(0, distance), attacker);
        // A hit may have no giver, hence the question mark. The crew is compared by m_Name, which
        // goes without the level number that cards carry.
        StepUntil(() => Hits.Exists(found => found.Hit.giver?.GetData().m_Name == crew), 15);
    }

    /// <summary>
    /// The building stands three metres inland, so the boat is 8, 12 and 5 metres away in the three
    /// rows. The bunker crew stays in at the shortest of these, so nearness to the building does
    /// not decide alone.
    /// </summary>
    [Theory]
    [InlineData("BDef_Barracks01", "Troop_Volunteer", 5, true)]
    [InlineData("BDef_Barracks01", "Troop_Volunteer", 9, false)]
    [InlineData("SDef_Bunker01", "Troop_SeniorOpener", 2, false)]
    public void A_crew_only_comes_out_for_a_boat_that_it_can_hit_from_the_shore(string card, string crew, float metresOut, bool comesOut)
    {
        Spawn(card, Team.Defender, TestRange.Waterline + new Vector3(3, 0, 0));
        Dummy(Team.Attacker, TestRange.Waterline - new Vector3(metresOut, 0, 0), "Sea_Tug01");
        Step(5);
        Assert.Equal(comesOut, Living(crew).Length > 0);
    }

    [Fact]
    public void A_guard_who_has_come_out_goes_on_to_an_enemy_beyond_the_sight_of_its_building()
    {
        Unit bunker = Spawn("BDef_Bunker01", Team.Defender, At(0, 8))[0], lure = Dummy(Team.Attacker, At(0, 1));
        // Makes sure that the guard is out and fighting before the lure disappears; a guard still
        // indoors would have to notice the sniper from the bunker.
        StepUntil(() => Hits.Exists(landed => landed.Hit.taker == lure), 10);
        World.Destroy(lure.Object);
        Unit sniper = Dummy(Team.Attacker, At(0, -7));
        // Checks the premise: the sniper, 15 metres from the bunker, is outside its engage
        // distance. If that distance grows, this line fails instead of the test passing for the
        // wrong reason.
        Assert.False(BraskUtil.UnitsInRange(bunker, sniper, bunker.GetEngageDistance()));
        StepUntil(() => DamageTo(sniper) > 0, 8);
    }

    [Fact]
    public void Barracks_share_their_quota_while_both_stand_and_replace_fallen_guards()
    {
        Spawn("BDef_Barracks01", Team.Defender, At(-5, -4));
        Unit distant = Spawn("BDef_Barracks01", Team.Defender, At(10, -4))[0];
        Dummy(Team.Attacker, At(-8, 3), "Troop_Deckhand01");
        Step(5);
        // Two guards from each barracks, although the enemy stands much nearer to the first one.
        Assert.Equal(4, Living("Troop_Volunteer").Length);

        Strike(distant, 1e5f);
        // Living returns an array of its own, so guards can die during the loop without disturbing
        // it.
        Array.ForEach(Living("Troop_Volunteer"), static guard => Strike(guard, 1e5f));
        Step(10);
        // Replacements take time: none may be there after 10 seconds, and after 30 seconds the
        // remaining barracks must have sent its two, not the four of before.
        Assert.Empty(Living("Troop_Volunteer"));
        Step(20);
        Assert.Equal(2, Living("Troop_Volunteer").Length);
    }

    [Fact]
    public void A_garrisoned_hero_comes_out_on_dry_ground()
    {
        BattleInitData.Get().SetGarrisonHero(NameId.Of("Hero_Vessaline01"));
        Unit post = Spawn("BBuild_HeroPost01", Team.Defender, TestRange.Waterline + new Vector3(1, 0, 0))[0];
        // Turns the door towards the sea, which lies on the side of smaller x. The next line
        // confirms that the spot in front of the door is water, so an exit straight ahead would be
        // wet.
        post.Transform.Rotation = Maths.Euler(0, -90, 0);
        Assert.True(Shore.IsPointOnWater(post.GetPosition() + post.Transform.Forward * post.GetData().m_GridRadius));
        Dummy(Team.Attacker, TestRange.Waterline + new Vector3(7, 0, 0), "Troop_Deckhand01");

        // The pattern asks for exactly one living hero and names it. The hero must be caught
        // during its ForceMoveAction2, since its destination is what the next line reads.
        StepUntil(static () => Living("Hero_Vessaline") is [var hero] && hero.GetCurrentAction() is ForceMoveAction2, 10);
        Assert.False(Shore.IsPointOnWater(Living("Hero_Vessaline")[0].GetDestination()));
    }

    [Fact]
    public void A_lamp_goes_dark_with_its_dynamo()
    {
        Spawn("BDef_Lamp01", Team.Defender, At(0, 0));
        Unit dynamo = Spawn("BBuild_Dynamo01", Team.Defender, At(4, 0))[0], target = Dummy(Team.Attacker, At(0, 6), "Troop_Deckhand01");
        StepUntil(() => DamageTo(target) > 0, 5);
        Strike(dynamo, 1e5f);
        // Leaves half a second for shots already under way; from then on the damage must stand
        // still.
        Step(0.5);
        float damage = DamageTo(target);
        Step(5);
        Assert.Equal(damage, DamageTo(target));
    }

    [Fact]
    public void A_power_cut_at_a_dynamo_darkens_its_lamp_until_it_is_over()
    {
        Spawn("BDef_Lamp01", Team.Defender, At(0, 0));
        Unit dynamo = Spawn("BBuild_Dynamo01", Team.Defender, At(4, 0))[0], target = Dummy(Team.Attacker, At(0, 6), "Troop_Deckhand01");
        StepUntil(() => DamageTo(target) > 0, 5);
        Inflict(dynamo, Asset<EMPAction2>(("m_Allowed", false), ("m_Duration", 4f)));
        Step(0.5);
        float damage = DamageTo(target);
        // Together with the half second before, 3.5 of the 4 seconds of the cut have passed, so
        // the lamp must still be dark. The wait below then demands that it comes back by itself.
        Step(3);
        Assert.Equal(damage, DamageTo(target));
        StepUntil(() => DamageTo(target) > damage, 3);
    }

    /// <summary>
    /// The signaller appears with two ranks to show that its helpers depend on it: none at rank 1,
    /// three at rank 2.
    /// </summary>
    [Theory]
    [InlineData("Veh_Hauler01", 0, "Air_Gull", 2)]
    [InlineData("Veh_Handshake01", 0, "Troop_Intern", 2)]
    [InlineData("Troop_Signaller01", 1, "Troop_Volunteer", 0)]
    [InlineData("Troop_Signaller01", 2, "Troop_Volunteer", 3)]
    public void Cards_bring_helpers_that_fight(string card, int rank, string helper, int count)
    {
        Dummy(Team.Defender, At(0, 4), "Troop_Deckhand01");
        Spawn(card, Team.Attacker, At(0, -4), rank);
        Step(20);
        // Carries the row with a count of 0 by itself, as the check on each helper below has
        // nothing to look at then.
        Assert.Equal(count, Living(helper).Length);
        Assert.All(Living(helper), member => Assert.Contains(Hits, found => found.Hit.giver == member));
    }

    [Fact]
    public void The_golden_handshake_lands_with_one_blast_and_is_safe_until_it_stands()
    {
        Unit near = Dummy(Team.Defender, At(0, 5), "Troop_Deckhand01"), far = Dummy(Team.Defender, At(0, -8), "Troop_Deckhand01");
        Unit statue = Spawn("Veh_Handshake01", Team.Attacker, At(0, 0))[0];
        // Looks 0.9 and 1.5 seconds after the spawn, so the change to targetable must fall between
        // the two.
        Step(0.9);
        Assert.False(statue.GetTargetable().IsTargetable());
        Step(0.6);
        Assert.True(statue.GetTargetable().IsTargetable());
        // The exact sum shows that a single blast landed: a second one would raise the 450. The
        // deckhand eight metres away is out of its reach, the one at five metres is not.
        Assert.Equal((450, 0), (DamageTo(near), DamageTo(far)));
    }

    [Theory]
    [InlineData("Veh_Handshake01", "Troop_Intern")]
    [InlineData("Veh_Hauler01", "Air_Gull")]
    public void Vehicles_lose_no_attack_by_calling_others(string card, string called)
    {
        Unit enemy = Dummy(Team.Defender, At(0, 4), "Veh_Trundle01"), vehicle = Spawn(card, Team.Attacker, At(0, -1))[0];
        StepUntil(() => Hits.Exists(found => found.Hit.giver == vehicle), 5);
        // Starts the count at the first hit, which is itself left out. Five more hits in 12.2
        // seconds leave at most 2.44 seconds on average for each, so an attack skipped for the
        // call would show.
        Hits.Clear();
        Step(12.2);
        Assert.Equal(2, Living(called).Length);
        Assert.Equal(5, Hits.Count(found => found.Hit.giver == vehicle && found.Hit.taker == enemy));
    }

    [Fact]
    public void The_kettle_fires_its_volley_at_the_nearest_building_of_the_enemy()
    {
        // A building of the kettle's own side, nearer to the sea than both enemies, which would
        // draw the volley if sides were ignored.
        Dummy(Team.Attacker, At(-2, 0), "BDef_MGTurret01");
        Unit far = Dummy(Team.Defender, At(8, 0), "BDef_MGTurret01"), near = Dummy(Team.Defender, At(3, 0), "BDef_MGTurret01");
        Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore);
        Step(8);
        // Damage is stored as a negative change of health. The filter on -300 picks out the shells
        // of the volley, and the count must be exactly three.
        Assert.Equal(3, Hits.Count(found => found.Hit.taker == near && found.Hit.info.deltaHP == -300));
        Assert.Equal(0, DamageTo(far));
    }

    [Fact]
    public void A_whole_volley_goes_on_to_the_next_building_when_the_nearest_has_fallen()
    {
        Unit far = Dummy(Team.Defender, At(8, 0), "BDef_MGTurret01"), near = Dummy(Team.Defender, At(3, 0), "BDef_MGTurret01");
        Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore);
        // The near turret falls when a projectile already exists, so the volley has begun. Three
        // hits are still asked of the far one, so none may be lost on the wreck.
        StepUntil(static () => World.First<Projectile>() != null, 5);
        Strike(near, 1e6f);
        StepUntil(() => Hits.Count(found => found.Hit.taker == far && found.Hit.info.deltaHP == -300) == 3, 5);
    }

    [Theory]
    [InlineData("Veh_Trundle01", "Veh_Trundle", 2, true)]
    [InlineData("Veh_Trundle01", "Veh_Trundle", 12, false)]
    [InlineData("Veh_Hauler01", "Veh_Runabout", 2, false)]
    [InlineData("Veh_Hauler01", "Veh_Runabout", 2, true)]
    public void A_hero_rides_in_safety_and_walks_on_when_the_ride_is_wrecked(string card, string ridden, float distance, bool dropIn)
    {
        // The hero starts exactly the given distance from the vehicle, as both are measured from x
        // = -6.
        Unit vehicle = Spawn(card, Team.Attacker, At(-6, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(distance - 6, 0))[0];
        var flare = (CommandSpell)LoadSpell("Sp_Gen_Flare01");
        flare.m_UnitID = hero.GetData().m_ID;
        flare.m_UnitInstanceIDs.Add(hero.GetID());
        // Records that the flare can be used before boarding, so that the block found later is due
        // to the ride.
        Assert.Equal((false, null), (flare.OnCooldown(), flare.GetObstacle()));
        Step(dropIn ? 0 : 2);
        Assert.True(RideAlongPassive.AttachPilot(vehicle, hero, dropIn));
        Step(8);
        // For the hauler rows this is not the vehicle boarded but the runabout that it hands out,
        // so the checks on seat and wreck follow the ride and not the card.
        Unit ride = Assert.Single(Living(ridden));
        Assert.Equal(ride.Transform.FindDeep("bn_seat01")!.Position.X, hero.Transform.Position.X, .01);
        Assert.False(hero.GetTargetable().IsTargetable());
        Assert.False(RideAlongPassive.GetFreeAttachPoint(vehicle, out _));
        Assert.Equal((true, "Text_Battle_OnBoard"), (flare.OnCooldown(), flare.GetObstacle()));
        BaseSpell orders = LoadSpell("Sp_B_AllHands01");
        orders.Transform.Position = At(-12, -6);
        // Given while the hero is aboard and aimed away from the later enemy. It must not stop the
        // hero from fighting once the ride is gone.
        orders.BeginSpell();

        Strike(ride, 1e5f);
        Dummy(Team.Defender, At(6, 4), "Troop_Deckhand01");
        StepUntil(() => Hits.Exists(found => found.Hit.giver == hero), 15);
        Assert.True(hero.GetTargetable().IsTargetable());
        // A hero's scale is changed by riding along, so it has to be back at 1 after the wreck.
        Assert.Equal(1, hero.Transform.LocalScale.X, .01);
        Assert.False(flare.OnCooldown());
    }

    [Fact]
    public void A_hauler_sent_away_while_it_unloads_still_gives_its_hero_a_runabout_of_its_level()
    {
        Unit hauler = Spawn("Veh_Hauler15", Team.Attacker, At(-6, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(-4, 0))[0];
        Assert.True(RideAlongPassive.AttachPilot(hauler, hero, dropIn: true));
        // The order must arrive in the middle of unloading, so the test waits for that very action
        // instead of for a fixed time.
        StepUntil(() => hauler.GetCurrentAction() is DeployVehicleAction2, 4);
        CastFlare(At(6, 0), hauler);
        // Compares m_FullName, which includes the level: a hauler of level 15 has to give a
        // runabout of level 15.
        StepUntil(() => hero.GetRide()?.GetData().m_FullName == "Veh_Runabout15", 10);
    }

    [Fact]
    public void All_healers_of_a_squad_follow_their_flare_to_a_friend()
    {
        Unit near = Dummy(Team.Attacker, At(0, 0)), far = Dummy(Team.Attacker, At(0, 16));
        Unit[] patchers = Spawn("Troop_Patcher01", Team.Attacker, At(0, -3));
        // Both friends lose the same, so the near one is the natural choice and a healer that
        // reaches the far one does so because of the flare.
        Strike(near, 5000);
        Strike(far, 5000);
        Step(2);

        CastFlare(far.GetPosition(), patchers);
        // Heals are recorded as hits too. Each patcher needs one of its own on the far friend, so
        // a single obedient healer does not suffice.
        StepUntil(() => Array.TrueForAll(patchers, patcher => Hits.Exists(hit => hit.Hit.giver == patcher && hit.Hit.taker == far)), 12);
    }

    [Fact]
    public void Repairers_follow_their_flare_to_a_vehicle_that_heroes_can_board()
    {
        Unit near = Spawn("Veh_Lumen01", Team.Attacker, At(-3, 0), rank: 2)[0], far = Spawn("Veh_Lumen01", Team.Attacker, At(9, 0), rank: 2)[0];
        Unit repairer = Spawn("Troop_Warrantor01", Team.Attacker, At(-7, 0))[0];
        Step(2);
        // The near vehicle loses as much as its full armour and 400 more, the far one just 100.
        // Being closer and worse off, it is the target that the repairer takes without an order.
        Strike(near, near.GetHealth().GetMaxArmor() + 400);
        Strike(far, 100);
        Step(2);
        Assert.Same(near, repairer.GetTarget());

        CastFlare(far.GetPosition(), repairer);
        Step(1);
        Assert.Same(far, repairer.GetTarget());

        // Somebody else gets there first.
        HitManager.ApplyHit(new Hit(null, far, new AttackInfo(1e4f, heal: true) { m_AttackProperties = AttackProperties.HealArmor }));
        Step(1);
        Assert.Same(near, repairer.GetTarget());
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(9, false)]
    [InlineData(2, true)]
    public void A_hero_boards_at_once_although_it_was_sent_elsewhere_or_after_its_cast(float distance, bool isCasting)
    {
        Unit vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(-6, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(distance - 6, 0))[0];
        Step(2);
        // Gives the hero something else to do, a cast or a walk to a distant point, and the short
        // step lets it begin before the call to board interrupts it.
        if (isCasting)
            hero.GetAction<CoveringFireSpellAction2>()!.Request();
        else
            CastFlare(At(9, 8), hero);
        Step(.2);

        RideAlongPassive.AttachPilot(vehicle, hero, dropIn: false);
        StepUntil(hero.IsInVehicle, 4);
    }

    /// <summary>
    /// Starts the two 16 metres apart and returns one second after the call to board, while the
    /// hero is still on its way. Callers depend on that: they give orders or stun it before it
    /// arrives.
    /// </summary>
    private (Unit Vehicle, Unit Hero) SendHeroToFarVehicle()
    {
        Unit vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(-9, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(7, 0))[0];
        Step(2);
        RideAlongPassive.AttachPilot(vehicle, hero, dropIn: false);
        Step(1);
        return (vehicle, hero);
    }

    [Fact]
    public void A_hero_on_the_way_to_a_vehicle_follows_a_new_order()
    {
        var (_, hero) = SendHeroToFarVehicle();
        // Lies far from the vehicle at x = -9, so the hero cannot come near this point while it
        // still follows the earlier order.
        CastFlare(At(9, 14), hero);
        StepUntil(() => Util.DistanceXZ(hero.GetPosition(), At(9, 14)) < 3, 8);
    }

    [Fact]
    public void A_hero_follows_a_vehicle_that_drives_on()
    {
        Unit vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(-4, -4))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(-9, -9))[0];
        Step(1.5);
        // Sends the vehicle away from the hero, which starts about seven metres behind it, so
        // walking to the place where the vehicle stood at the time of the call is not enough.
        CastFlare(At(9, 9), vehicle);
        Step(.5);
        RideAlongPassive.AttachPilot(vehicle, hero, dropIn: false);
        StepUntil(hero.IsInVehicle, 12);
    }

    [Fact]
    public void A_stunned_hero_boards_afterwards_however_often_that_is_ordered()
    {
        var (vehicle, hero) = SendHeroToFarVehicle();
        Inflict(hero, Asset<StunAction2>(("m_Allowed", false), ("m_StateName", "Stun"), ("m_Duration", 3f)));
        Step(.5);
        RideAlongPassive.AttachPilot(vehicle, hero, dropIn: false);
        // Ends 2.5 seconds into a stun of 3, so the second call to board must neither cut the stun
        // short nor be forgotten after it.
        Step(2);
        Assert.IsType<StunAction2>(hero.GetCurrentAction());
        StepUntil(hero.IsInVehicle, 8);
    }

    [Fact]
    public void A_hero_who_boards_too_late_to_escape_a_blow_falls_and_leaves_the_seat()
    {
        Unit vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(-6, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(-3, 0))[0];
        Step(2);
        Unit[] enemies = Spawn("Troop_Opener01", Team.Defender, At(-1, 0));
        // Waits for a blow that is already aimed at the hero. Boarding before that would let the
        // hero escape it, and the case would not arise.
        StepUntil(() => enemies.Any(enemy => enemy.GetCurrentAction() is MeleeAttackAction2 blow && blow.GetTarget() == hero), 10);
        hero.GetHealth().SetMaxHealth(1);
        RideAlongPassive.AttachPilot(vehicle, hero, dropIn: false);
        StepUntil(hero.GetHealth().IsDead, 2);
        StepUntil(() => !hero.Exists(), 4);
        // The fallen hero's object is gone by now, and the seat must be open to another rider.
        Assert.True(RideAlongPassive.GetFreeAttachPoint(vehicle, out _));
    }

    [Fact]
    public void A_plane_that_leaves_a_stunned_pad_starts_its_rotor_and_is_not_called_back()
    {
        BattleInitData.Get().SetGarrisonAirUnit(NameId.Of("Air_Postcopter01"));
        // Single throws unless exactly one plane exists, so this also checks that the plane is
        // there as soon as the pad is spawned, without a step in between.
        Unit pad = Spawn("BBuild_Helipad01", Team.Defender, At(0, -4))[0], plane = Living("Air_Postcopter").Single();
        Step(1);
        Inflict(pad, Asset<StunAction2>(("m_Allowed", false), ("m_Duration", 6f)));
        Dummy(Team.Attacker, At(0, 10));
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == plane), 5);
        Assert.False(plane.GetAnimator()!.IsSet("Parked"));

        Vector3 post = plane.GetPosition();
        Step(5);
        // The comparison is exact: a plane that had been called back, or had only drifted, would
        // be somewhere else after five seconds.
        Assert.Equal(post, plane.GetPosition());
    }

    [Fact]
    public void A_plane_takes_off_when_its_pad_is_wrecked_from_afar()
    {
        BattleInitData.Get().SetGarrisonAirUnit(NameId.Of("Air_Postcopter01"));
        Unit pad = Spawn("BBuild_Helipad01", Team.Defender, At(0, -4))[0], plane = Living("Air_Postcopter").Single();
        Step(2);
        Vector3 parkedAt = plane.GetPosition();
        Assert.True(plane.GetAnimator()!.IsSet("Parked"));
        // No enemy is on the range, so the loss of the pad is the plane's only reason to take off.
        Strike(pad, 1e6f);
        Step(3);
        Assert.False(plane.GetAnimator()!.IsSet("Parked"));
        Assert.NotEqual(parkedAt, plane.GetPosition());
    }

    [Fact]
    public void A_hero_finds_the_free_seat_beside_a_flyer()
    {
        Unit flyer = Spawn("Air_Postcopter01", Team.Attacker, At(0, 5))[0], vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(0, 0))[0];
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, -6))[0];
        Step(2);
        // The flare at x = 1 is half a metre from the flyer and a full metre from the vehicle.
        // Picking the nearest unit would give the flyer, yet the hero must board the vehicle.
        flyer.Transform.Position = At(1.5f, 0);
        CastFlare(At(1, 0), hero);
        StepUntil(() => hero.GetRide() == vehicle, 5);
    }

    [Fact]
    public void A_hero_sent_at_an_enemy_beside_a_vehicle_does_not_board_it()
    {
        Unit enemy = Dummy(Team.Defender, At(2.2f, 0));
        // Keeps the vehicle from driving at the enemy, so that it remains beside the spot the
        // flare marks.
        Spawn("Veh_Trundle01", Team.Attacker, At(0, 0))[0].GetAction<MoveToTargetAction2>()!.SetAllowed(false);
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, -9))[0];
        Step(2);
        CastFlare(enemy.GetPosition(), hero);
        Step(4);
        Assert.False(hero.IsInVehicle());
    }

    [Theory]
    [InlineData("Sea_Tug01", 4, true)]
    [InlineData("Sea_Kettle01", 5, true)]
    [InlineData("Sea_Tug01", 12, false)]
    public void A_flare_sends_a_hero_aboard_a_boat_and_offers_no_seat_beyond_a_jump_from_the_shore(string card, float metresOut, bool isNear)
    {
        Unit boat = Spawn(card, Team.Attacker, TestRange.Waterline + new Vector3(-metresOut, HeightManager.WATER_HEIGHT, 0))[0];
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, 0))[0];
        Step(2);
        var flare = (CommandSpell)LoadSpell("Sp_Gen_Flare01");
        flare.m_UnitID = hero.GetData().m_ID;
        flare.m_UnitInstanceIDs.Add(hero.GetID());
        // At 4 and 5 metres from the shore the boat is offered as a target, at 12 the list must be
        // empty. The cast below is made in either case, so the far row also shows that the hero
        // stays ashore.
        Assert.Equal(isNear ? [boat] : [], flare.GetTargets(boat.GetPosition()));

        CastFlare(boat.GetPosition(), hero);
        Step(12);
        Assert.Equal(isNear, hero.IsInVehicle());
    }

    [Theory]
    [InlineData(4)]
    [InlineData(30)]
    public void Heroes_get_ashore_side_by_side_from_a_boat_that_sinks(float metresOut)
    {
        // There is little room beside it.
        Dummy(Team.Defender, TestRange.Waterline + new Vector3(1, 0, 3), "SDef_MGTurret01");
        Unit boat = Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore - new Vector3(metresOut, 0, 0))[0];
        Unit[] heroes = [Spawn("Hero_Grannik01", Team.Attacker, At(0, 0))[0], Spawn("Hero_Wenna01", Team.Attacker, At(3, 0))[0]];
        Assert.All(heroes, hero => Assert.True(RideAlongPassive.AttachPilot(boat, hero, dropIn: true)));
        Step(4);
        // Shows that both heroes are out at sea with the boat before it sinks. The range of ten
        // metres allows for the distance of the offshore point from the waterline.
        Assert.All(heroes, hero => Assert.InRange(Util.DistanceXZ(hero.GetPosition(), TestRange.Waterline), metresOut, metresOut + 10));

        Strike(boat, 1e6f);
        // Both conditions must hold for both heroes at the same moment, within the same four
        // seconds whether the boat lay near or 30 metres further out.
        StepUntil(() => heroes.All(static hero => !hero.IsInVehicle() && !Shore.IsPointOnWater(hero.GetPosition())), 4);
        Step(1);
        // More than a metre between them means that they were not put on the same spot, although
        // the turret takes up part of the shore.
        Assert.True(Util.DistanceXZ(heroes[0].GetPosition(), heroes[1].GetPosition()) > 1);
    }

    [Theory]
    [InlineData(.1)]
    [InlineData(.25)]
    [InlineData(.6)]
    public void A_hero_keeps_its_size_when_its_ride_is_wrecked_on_landing(double seconds)
    {
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, 2))[0];
        Step(2);
        // Measured in the world and not relative to a parent, so a scale inherited from a vehicle
        // would show as well. It is taken before boarding as the size to return to.
        float size = hero.GetAnimator()!.Transform.LossyScale.Y;
        Unit vehicle = Spawn("Veh_Trundle01", Team.Attacker, At(0, 0))[0];
        Assert.True(RideAlongPassive.AttachPilot(vehicle, hero, dropIn: true));
        // The rows let the vehicle be wrecked at different moments of the drop, because a leftover
        // scale may depend on how far the landing had got.
        Step(seconds);
        Strike(vehicle, 1e5f);
        Step(4);
        Assert.Equal(size, hero.GetAnimator()!.Transform.LossyScale.Y, .001);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(.1)]
    [InlineData(.25)]
    public void An_order_given_while_its_boat_sinks_finds_the_hero_ashore_and_in_its_size(double seconds)
    {
        Unit boat = Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore)[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, 0))[0];
        float size = hero.GetAnimator()!.Transform.LossyScale.Y;
        Assert.True(RideAlongPassive.AttachPilot(boat, hero, dropIn: true));
        Step(4);
        Strike(boat, 1e6f);
        // The seconds of the row count from the start of the exit, so the order cuts into it at
        // its beginning or a little later.
        StepUntil(() => hero.GetCurrentAction() is ExitVehicleAction2, 2);
        Step(seconds);

        CastFlare(At(5, 5), hero);
        Step(.1);

        // Only a tenth of a second has passed since the order, so an exit that is cut short must
        // still finish its move to land and its change of size at once.
        Assert.False(Shore.IsPointOnWater(hero.GetPosition()));
        Assert.Equal(size, hero.GetAnimator()!.Transform.LossyScale.Y, .001);
        StepUntil(() => Util.DistanceXZ(hero.GetPosition(), At(5, 5)) < 3, 20);
    }

    [Fact]
    public void Grannik_gets_up_once_even_under_steady_fire()
    {
        Unit hero = Spawn("Hero_Grannik01", Team.Attacker, At(0, 0), rank: 3)[0];
        Step(.1);
        float health = hero.GetHealth().GetMaxHealth();
        Strike(hero, health * .9f);
        // Together with the strike before it this is more than enough to kill, so the hero
        // survives only by getting up.
        Strike(hero, health);
        // Ten strikes of a tenth each add up to the full maximum health within a second. With 30
        // to 50 percent left after them, the fire during the rise cannot have counted in full.
        for (int hits = 0; hits < 10; hits++, Step(.1))
            Strike(hero, health * .1f);
        Assert.InRange(hero.GetHealth().GetCurrentHealth() / health, .3f, .5f);

        Step(2);
        // The same strike that it rose from before must now be final.
        Strike(hero, health);
        Assert.True(hero.GetHealth().IsDead());
    }

    [Theory]
    [InlineData("Hero_Ottoline01", 3, 3, 25)]
    [InlineData("Veh_Handshake01", 2, 4, 20)]
    public void A_unit_under_fire_makes_itself_immune_and_cools_down_afterwards(string card, int rank, float seconds, float cooldown)
    {
        Dummy(Team.Defender, At(0, 24));
        Unit unit = Spawn(card, Team.Attacker, At(0, 0), rank)[0];
        unit.GetHealth().SetMaxHealth(1e5f);
        DamageImmunityPassive2 immunity = unit.GetPassive<DamageImmunityPassive2>()!;
        Step(4);
        // Four seconds without a strike must not set the immunity off, so its start below is an
        // answer to damage.
        Assert.False(immunity.IsActive);

        Action2? walk = unit.GetCurrentAction();
        StepUntil(DefendsItself, .2);
        // The very same action object must still be running: the unit defends itself without
        // breaking off its walk.
        Assert.Same(walk, unit.GetCurrentAction());
        float damage = DamageTo(unit);
        Strike(unit, 100);
        Assert.Equal(damage, DamageTo(unit));
        Assert.Equal(seconds, StepUntil(() => !immunity.IsActive), .3);
        // Timed from the end of the immunity, since the line above stops there. For Ottoline that
        // means 3 seconds immune and then 25 to 27 until the next time.
        Assert.InRange(StepUntil(DefendsItself), cooldown, cooldown + 2);

        // Strikes for a single point each time the wait asks, because the passive needs damage to
        // react to. The raised health keeps these strikes from wearing the unit down.
        bool DefendsItself()
        {
            Strike(unit, 1);
            return immunity.IsActive;
        }
    }

    [Theory]
    [InlineData("Air_Postcopter01", "Text_Ab_Postcopter_B_Desc")]
    [InlineData("Troop_Opener01", "Text_Ab_Opener_B_Desc")]
    [InlineData("Air_Gavel01", "Text_Ab_Gavel_B_Desc")]
    public void A_special_attack_comes_as_often_as_its_card_says(string card, string text)
    {
        Dummy(Team.Defender, At(0, 2));
        EnableSpecialAttackPassive2 loaded = Spawn(card, Team.Attacker, At(0, -2), rank: 2)[0].GetPassive<EnableSpecialAttackPassive2>()!;
        // Waits until the loaded attack has been spent and then until it is loaded again. From one
        // loading to the next, the sum of the two is a full cycle.
        double StepUntilNextUse() => StepUntil(() => !loaded.IsActive) + StepUntil(() => loaded.IsActive);
        // The result is dropped: the first wait starts at an arbitrary point, and it brings the
        // unit to a fresh loading from which the measured cycle can begin.
        StepUntilNextUse();

        // Joins all digits of the text into one number, so the description may hold just one: a
        // text with 12 and 3 in it would read as 123.
        double stated = double.Parse(string.Concat(LocUtil.Localize(text).Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);
        Assert.Equal(stated, StepUntilNextUse(), 1.5);
    }

    [Fact]
    public void One_sees_that_an_immune_unit_is_immune()
    {
        Unit statue = Spawn("Veh_Handshake01", Team.Attacker, At(0, 0))[0];
        Step(3);
        // Without this check an effect left over from the arrival could pass for the answer to the
        // stun. The effect must then appear at once, with no step after the stun is inflicted.
        Assert.DoesNotContain(World.All<ParticleSystem>(), IsDeflection);
        Inflict(statue, Asset<StunAction2>(("m_Allowed", false), ("m_StateName", "Stun"), ("m_Duration", 2f)));
        Assert.Contains(World.All<ParticleSystem>(), IsDeflection);

        static bool IsDeflection(ParticleSystem particles) => particles.Object.Path.Contains("FX_Deflect", StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Sea_Tug01", 2, 1.8f)]
    [InlineData("Hero_Bailiff01", 3, 2)]
    public void A_skill_speeds_its_unit_up_for_a_while(string card, int rank, float factor)
    {
        Dummy(Team.Defender, At(8, 0));
        // Boats have to start on water, so the prefix of the card decides between the sea and the
        // land.
        Unit unit = Spawn(card, Team.Attacker, card.StartsWith("Sea", StringComparison.Ordinal) ? TestRange.Offshore : At(-8, 0), rank)[0];
        StepUntil(() => unit.GetSpeedScale().GetMoveSpeed() == factor, 5);
        Step(6);
        // Six seconds after the speed was first seen raised it must be exactly 1 again, so the
        // skill has to end within that time.
        Assert.Equal(1, unit.GetSpeedScale().GetMoveSpeed());
    }

    [Fact]
    public void The_understudy_draws_fire_and_lasts_its_full_time_after_one_that_fell_early()
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 4))[0];
        Unit hero = Spawn("Hero_Interlude01", Team.Attacker, At(0, -5), 3)[0];
        turret.GetHealth().SetMaxHealth(1e5f);
        hero.GetHealth().SetMaxHealth(1e5f);
        StepUntil(() => Living("Decoy_Manager").Length == 1, 5);
        Unit decoy = Living("Decoy_Manager")[0];
        Step(4);
        Assert.Same(decoy, turret.GetTarget());
        // Looks again after each small step, because a GoToAction2 that came and went would be
        // missed by a single check at the end.
        for (int frame = 0; frame < FramesPerSecond; frame++, Step(0))
            Assert.IsNotType<GoToAction2>(decoy.GetCurrentAction());

        Strike(decoy, 1e5f);
        // The next understudy is due 25 to 28 seconds after the first was struck down early. The
        // line below checks that it gets its own full 8 seconds and is not cut short by what was
        // left of the first one's time.
        Assert.InRange(StepUntil(() => Living("Decoy_Manager").Length == 1), 25, 28);
        Assert.Equal(8, StepUntil(() => Living("Decoy_Manager").Length == 0), .2);
    }

    [Fact]
    public void The_understudy_goes_ahead_to_the_target_and_still_has_time_there_after_a_long_walk()
    {
        Unit target = Dummy(Team.Defender, At(-8, 0), "SBuild_HQ01");
        Spawn("Hero_Interlude01", Team.Attacker, At(22, 0), 3);
        StepUntil(() => Living("Decoy_Manager") is [var decoy] && BraskUtil.UnitsInRange(decoy, target, 2), 12);
        // Counted from its arrival near the target, 30 metres from where the hero started: at
        // least four seconds must remain, so the walk may not use up its time.
        Assert.InRange(StepUntil(() => Living("Decoy_Manager").Length == 0), 4, 8);
    }

    [Fact]
    public void The_understudy_leaves_on_time_although_its_hero_has_fallen()
    {
        Unit hero = Spawn("Hero_Interlude01", Team.Attacker, At(0, -5), 3)[0];
        Dummy(Team.Defender, At(0, 4));
        StepUntil(() => Living("Decoy_Manager").Length == 1, 5);
        Strike(hero, 1e6f);
        // The hero falls right after the understudy appears, so the 8 seconds run almost entirely
        // without it.
        Assert.Equal(8, StepUntil(() => Living("Decoy_Manager").Length == 0), .2);
    }

    [Fact]
    public void A_vehicle_that_turns_in_steps_ends_up_facing_its_target()
    {
        Unit target = Dummy(Team.Defender, At(4, 0));
        Unit vehicle = SpawnWith("Veh_Hauler01", Team.Attacker, At(0, 0), Asset<VehicleRotateAction2>(("m_StateName", "Skill")));
        Step(4);
        Assert.Same(target, vehicle.GetTarget());
        // The target lies straight along x, where a forward vector of length 1 has X = 1. The
        // tolerance of .01 admits an error of about 8 degrees.
        Assert.Equal(1, vehicle.Transform.Forward.X, .01);
    }

    /// <summary>
    /// Finds living units by m_Name, so "Air_Gull" is given without a level number. Fallen units
    /// still in the world are left out. Each call searches anew, so the first entry may be another
    /// unit than before once somebody has died.
    /// </summary>
    private static Unit[] Living(string card) =>
        [.. World.All<Unit>().Where(unit => unit.GetData().m_Name == card && !unit.GetHealth().IsDead())];
}
