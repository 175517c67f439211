/*
 * Plays short battles on a test range and checks what weapons, status effects, healing and orders
 * do to units placed by hand. A test sets up its units with Dummy, Spawn or SpawnWith, moves the
 * simulated time on with Step or StepUntil, and reads the outcome from DamageTo, the Hits list and
 * the units' teams, targets and actions. StepUntil also returns the seconds it took, which is how
 * durations are measured. Hits keeps growing during a test, so one that looks at a later stretch
 * clears it or remembers its length first.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>What sets the weapons of the cards apart, and what counters them.</summary>
public sealed class ArsenalTests : RangeTest
{
    /// <summary>
    /// As maximum health it keeps a unit alive under fire for a whole test, and as damage it is
    /// enough to fell a headquarters in one blow.
    /// </summary>
    private const float ENDLESS_HEALTH = 1e5f;

    /// <summary>
    /// The mortar stands at -5 and the group at distance - 5, so the first dummy is exactly that
    /// distance away: 4.5 is too near to be fired at, 10 is not.
    /// </summary>
    [Theory]
    [InlineData("BDef_Mortar01", 4.5f, false)]
    [InlineData("SDef_Mortar01", 4.5f, false)]
    [InlineData("BDef_Mortar01", 10, true)]
    [InlineData("SDef_Mortar01", 10, true)]
    public void Mortars_deal_a_whole_salvo_to_a_group_but_are_blind_nearby(string mortar, float distance, bool sees)
    {
        Unit[] group = [Dummy(Team.Attacker, At(0, distance - 5)), Dummy(Team.Attacker, At(1.5f, distance - 5))];
        Spawn(mortar, Team.Defender, At(0, -5));
        Step(4);
        // Each of the two must take four seconds' worth of damage in full, so a salvo that shared
        // its damage between them would fail.
        Assert.All(group, unit => Assert.Equal(sees ? 4 * BuildingDB.Get(NameId.Of(mortar))!.m_DPS : 0, DamageTo(unit), .5));
        // A hit for nothing would not show in the sums above, so it is ruled out separately.
        Assert.DoesNotContain(Hits, static found => found.Hit.info.deltaHP == 0);
    }

    [Theory]
    [InlineData("BDef_Flak01")]
    [InlineData("SDef_Flak01")]
    public void Flak_hits_three_flyers_behind_its_back_and_nothing_below_them(string flak)
    {
        // The second walker stands right below the first flyer, so a burst that reached the ground
        // would hurt it.
        Unit[] walkers = [Dummy(Team.Attacker, At(0, -4)), Dummy(Team.Attacker, At(0, -7))];
        // Three flyers are within 2.5 of the middle one and share its burst; the fourth is 9 aside
        // and must be spared.
        Unit[] flyers = [.. new[] { 0, -2.5f, 2.5f, 9 }.Select(x => Dummy(Team.Attacker, At(x, -7), "Air_Gull01"))];
        SpawnPowered(flak);
        Step(5);
        Assert.Equal([true, true, true, false], flyers.Select(static flyer => DamageTo(flyer) > 0));
        Assert.DoesNotContain(walkers, static walker => DamageTo(walker) > 0);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lamp_lets_go_of_a_target_that_escapes_or_becomes_its_friend(bool escapes)
    {
        // The target starts 7 away, within the lamp's reach. It then either jumps to a point about
        // 13.5 away, or the lamp changes sides and the two become friends.
        Unit target = Dummy(Team.Attacker, At(0, 7)), lamp = SpawnPowered("BDef_Lamp01");
        StepUntil(() => DamageTo(target) > 0, 5);
        if (escapes)
            target.Transform.Position = At(-9, 10);
        else
            Inflict(lamp, Asset<HackPassive2>(("m_Allowed", false)));
        // Damage already on its way may still land in this moment; the reading after it has to
        // stay unchanged for three seconds.
        Step(.2);
        float before = DamageTo(target);
        Step(3);
        Assert.Equal(before, DamageTo(target));
    }

    [Fact]
    public void A_second_stun_does_not_prolong_the_first()
    {
        Unit victim = Dummy(Team.Attacker, At(0, 0));
        var stun = Asset<StunAction2>(("m_Duration", 2f), ("m_Allowed", false));
        Inflict(victim, stun);
        Step(1.5);
        Inflict(victim, stun);
        // The first stun has .5 of its 2 seconds left. Had the second one started the time afresh,
        // the wait would be 2 seconds.
        Assert.Equal(.5, StepUntil(() => victim.GetCurrentAction() == null), .15);
    }

    /// <summary>The victim is hit soon after the second one, which matters only to sleepers.</summary>
    [Theory]
    [InlineData("Stun", .4f, .2, "Stun", 2, 2.2)]
    [InlineData("Sleep", 5, .2, "Stun", 2, 2.2)]
    [InlineData("Stun", 2, .2, "Sleep", 5, 2)]
    [InlineData("Stun", 8, 7.7, "Stun", 2, 9.7)]
    [InlineData("Stun", 8, 5, "Stun", 2, 8)]
    [InlineData("Stun", 8, 0, "Stun", 2, 8)]
    public void Two_stuns_hold_until_the_later_end(string first, float duration, double pause, string second, float secondDuration, double end)
    {
        Unit victim = Dummy(Team.Defender, At(0, 0), "BDef_MGTurret01");
        double start = Time.Now;
        Inflict(victim, Status(first, duration));
        // Step(0) still runs a frame, so it is left out to let both effects arrive in the same
        // one.
        if (pause > 0)
            Step(pause);
        // The later end wins: a stun of 8 seconds followed after 7.7 by one of 2 ends at 9.7, but
        // followed after 5 it still ends at 8, because 5 + 2 is less.
        Inflict(victim, Status(second, secondDuration));
        Step(.1);
        // The blow falls about .3 seconds in when the pause is .2, and it ends a sleep but not a
        // stun. So a stun of 2 with a sleep of 5 on top ends at 2 and not at 5.2, and a sleep of 5
        // with a stun on top ends with the stun at 2.2.
        Strike(victim, 1);
        StepUntil(() => victim.GetCurrentAction() == null);
        Assert.Equal(end, Time.Now - start, .15);

        static Action2 Status(string kind, float seconds)
        {
            (string, object)[] fields = [("m_Duration", seconds), ("m_Allowed", false)];
            return kind == "Sleep" ? Asset<SleepAction2>(fields) : Asset<StunAction2>(fields);
        }
    }

    /// <summary>A stun breaks off the attack that is under way, and in a crowd one follows the other.</summary>
    [Fact]
    public void A_hero_among_Bosuns_that_stun_him_strikes_back()
    {
        Unit hero = Spawn("Hero_Wenna01", Team.Defender, At(0, 0))[0];
        hero.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Spawn("Troop_Bosun01", Team.Attacker, At(-2, -4), rank: 2);
        // The second squad comes a little later, so that its stuns fall between those of the first
        // and don't coincide with them.
        Step(.35);
        Spawn("Troop_Bosun01", Team.Attacker, At(2, -4), rank: 2);
        StepUntil(() => hero.GetCurrentAction() is StunAction2, 5);
        Step(2);
        // Blows from before the crowd had settled into its rhythm must not count; the range below
        // is for the next 8 seconds alone.
        Hits.Clear();
        Step(8);
        Assert.InRange(Hits.Count(hit => hit.Hit.giver == hero), 3, 5);
    }

    [Fact]
    public void Surveyors_of_rank_two_hit_harder_at_whoever_is_stunned_or_slowed()
    {
        Unit surveyor = Spawn("Troop_Surveyor01", Team.Attacker, At(0, -9), rank: 2)[0];
        Unit[] enemies = [Dummy(Team.Defender, At(0, 5)), Dummy(Team.Defender, At(3, 5)), Dummy(Team.Defender, At(6, 5))];
        Inflict(enemies[1], Asset<StunAction2>(("m_Duration", 2f), ("m_Allowed", false)));
        Inflict(enemies[2], Asset<ScaleSpeedPassive2>(("m_Duration", 2f), ("m_Allowed", false)));
        // The stun and the slowing need a few frames to take hold before the damage is worked out.
        Step(.1);
        // The hits are applied directly, so range, aim and rate of fire play no part and the bonus
        // is the sole difference: 100 becomes 150 for the stunned and the slowed enemy.
        foreach (Unit enemy in enemies)
            HitManager.ApplyHit(new Hit(surveyor, enemy, new AttackInfo(100)));
        Assert.Equal([100, 150, 150], enemies.Select(DamageTo));
    }

    [Theory]
    [InlineData("BBuild_HQ01")]
    [InlineData("SBuild_HQ15")]
    public void The_roof_guns_cover_a_square_with_the_damage_of_their_headquarters_and_share_its_fate(string card)
    {
        Unit headquarters = Spawn(card, Team.Defender, At(0, 0))[0];
        // The corner is about 12 from the centre (8.5 times the root of 2) and the other dummy
        // just 11. A round range that reached the first would reach the second too, so this tells
        // a square from a circle.
        Unit inCorner = Dummy(Team.Attacker, At(8.5f, 8.5f)), outside = Dummy(Team.Attacker, At(-11, 0));
        StepUntil(() => DamageTo(inCorner) > 0, 4);
        Unit[] guns = [.. headquarters.GetProcessor().GetPassives().OfType<HQSlotPassive2>().Select(static slot => slot.GetSpawnedUnit()!)];
        // The guns can't be picked as targets themselves, so they can be lost with their
        // headquarters but not one by one.
        Assert.DoesNotContain(guns, BraskUtil.IsValidTarget);
        Step(14.9);
        // The first blow has landed before the 14.9 seconds begin, so the damage stands for about
        // 15 seconds of fire. Divided by 15 and by the headquarters' own m_DPS it must come to 1,
        // whatever the level of the card.
        Assert.Equal(1, DamageTo(inCorner) / 15 / headquarters.GetData().m_DPS, .1);
        Assert.Equal(0, DamageTo(outside));

        Inflict(headquarters, Asset<StunAction2>(("m_Duration", 2f), ("m_Allowed", false)));
        // The stun is given to the headquarters alone and has to reach its guns within .2 seconds.
        StepUntil(() => guns.All(static gun => gun.GetCurrentAction() is StunAction2), .2);
        Strike(headquarters, ENDLESS_HEALTH);
        StepUntil(() => !guns.Any(static gun => gun.Exists()), 5);
    }

    [Theory]
    [InlineData("BBuild_HQ01")]
    [InlineData("SBuild_HQ01")]
    public void One_roof_gun_answers_a_boat(string card)
    {
        Spawn(card, Team.Defender, TestRange.Waterline + new Vector3(4, 0, 0));
        Unit boat = Dummy(Team.Attacker, TestRange.Offshore, "Sea_Tug01");
        Step(6);
        // Counts who fired and not how often: several hits by the same gun leave one giverID, a
        // second gun would add another.
        Assert.Single(Hits.Where(hit => hit.Hit.taker == boat).DistinctBy(static hit => hit.Hit.giverID));
    }

    [Fact]
    public void A_flare_on_a_building_turns_the_whole_squad_on_it()
    {
        // This dummy is 5 away and the store nearly 11, so the squad starts on the dummy and the
        // flare has something to change.
        Dummy(Team.Defender, At(0, 5));
        Unit store = Spawn("SBuild_OilStor01", Team.Defender, At(10, -4))[0];
        Unit[] squad = Spawn("Troop_Deckhand01", Team.Attacker, At(0, 0));
        Step(3);
        // Without this check the wait at the end could succeed although the flare did nothing.
        Assert.DoesNotContain(squad, member => member.GetTarget() == store);

        CastFlare(store.GetPosition(), squad);
        StepUntil(() => squad.All(member => member.GetTarget() == store), 2);
    }

    /// <summary>There are more squads than may look for a target in one frame.</summary>
    [Fact]
    public void An_order_to_attack_comes_before_the_next_blow()
    {
        Unit[] stores = [.. new[] { -5, 5 }.Select(x => Dummy(Team.Defender, At(x, 6), "SBuild_OilStor01"))];
        // Twelve squads stand in a row from -11 to 11, two apart, and each is represented by its
        // first unit.
        Unit[] leaders = [.. Enumerable.Range(0, 12).Select(i => Spawn("Troop_Lobber01", Team.Attacker, At(i * 2 - 11, -6))[0])];
        BaseSpell order = LoadSpell("Sp_B_AllHands01");
        Step(8);
        for (int i = 0; i < 10; i++)
        {
            // One spell object is used again and again, moved to the other store before each
            // start, so that no order repeats the target of the one before.
            order.Transform.Position = stores[i % 2].GetPosition();
            order.BeginSpell();
            Step(.1);
            Assert.All(leaders, leader => Assert.Same(stores[i % 2], leader.GetTarget()));
            // The pause grows by a thirtieth of a second each round, from 1 to 1.3 seconds, so the
            // orders fall at different points of the throwing cycle.
            Step(1 + i / 30.0);
        }
    }

    [Theory]
    [InlineData("Troop_Deckhand01")]
    [InlineData("Troop_Surveyor01")]
    public void The_last_of_a_squad_still_goes_where_it_was_last_sent(string card)
    {
        // The store is farther off than the gun, so a survivor that chose for itself or fell back
        // on the first order would not be expected at the store.
        Unit gun = Dummy(Team.Defender, At(0, 0), "SDef_MGTurret01"), store = Dummy(Team.Defender, At(-4, 16), "SBuild_OilStor01");
        Unit[] squad = Spawn(card, Team.Attacker, At(0, -9));
        CastAllHands(gun.GetPosition());
        Step(3);
        // The second order replaces the first while the squad is busy with the gun. Hits on the
        // store can then come from the flare being remembered.
        CastFlare(store.GetPosition(), squad);
        Step(1);
        // Everyone but the last member falls, among them the one who stands first in the squad, so
        // the order has to outlive those it reached first.
        Array.ForEach(squad[..^1], static member => Strike(member, 1e6f));
        StepUntil(() => DamageTo(store) > 0, 15);
    }

    /// <summary>It chooses anew when it has arrived, and the fall of its leader doesn't bring back the earlier order.</summary>
    [Fact]
    public void A_whole_squad_goes_where_it_is_sent_and_drops_its_order()
    {
        Unit store = Dummy(Team.Defender, At(9, 9), "SBuild_OilStor01"), gun = Dummy(Team.Defender, At(-9, -2), "SDef_MGTurret01");
        Unit[] squad = Spawn("Troop_Deckhand01", Team.Attacker, At(0, -8));
        Step(1);
        // This earlier order names the store. It is what must not come back, neither after the
        // flare nor after the leader's death.
        CastAllHands(store.GetPosition());
        Step(2);

        // The flare goes to open ground 6 from the gun, with no building there. The squad
        // therefore has a place to walk to and no target until it arrives.
        CastFlare(At(-9, -8), squad);
        Step(.2);
        Assert.All(squad, static member => Assert.IsType<GoToAction2>(member.GetCurrentAction()));
        // On arrival the gun is much nearer than the store, so choosing it shows a fresh choice
        // and not a return to the first order.
        StepUntil(() => Array.TrueForAll(squad, member => member.GetTarget() == gun), 8);

        // The first of the squad falls while the others are fighting; two seconds give them time
        // to think again, and they must keep to the gun.
        Strike(squad[0], 1e6f);
        Step(2);
        Assert.All(squad[1..], member => Assert.Same(gun, member.GetTarget()));
    }

    [Fact]
    public void Who_cannot_hit_a_flyer_also_comes_when_all_are_called_to_where_it_hovers()
    {
        Dummy(Team.Defender, At(0, 8), "SDef_MGTurret01");
        Unit flyer = Dummy(Team.Defender, At(0, -7), "Air_Tally01");
        Unit[] gunners = Spawn("Troop_Deckhand01", Team.Attacker, At(6, 0)), brawlers = Spawn("Troop_Bosun01", Team.Attacker, At(0, 0));
        Step(4);

        // The spell is cast 3 away from the flyer, near enough for those who can shoot at it to
        // take it as their target.
        CastAllHands(At(0, -10));
        Step(.2);

        Assert.All(gunners, gunner => Assert.Same(flyer, gunner.GetTarget()));
        // The Bosuns get no target from the order, so the walk itself shows that they obey.
        Assert.All(brawlers, static brawler => Assert.IsType<GoToAction2>(brawler.GetCurrentAction()));
    }

    /// <summary>The double takes the place that a fallen unit left, before or after the hero's own.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hero_with_a_double_obeys_its_flare(bool isDoubleFirst)
    {
        Unit fallen = Dummy(Team.Attacker, At(-15, -15)), near = Dummy(Team.Defender, At(0, 6)), far = Dummy(Team.Defender, At(6, 9));
        Unit hero = Spawn("Hero_Interlude01", Team.Attacker, At(0, -2), rank: 3)[0];
        // The fallen unit was made before the hero. Removing it now frees an earlier place for the
        // double; otherwise it stays occupied and the double comes after the hero.
        if (isDoubleFirst)
            World.Destroy(fallen.Object);
        // The flare may be cast only when the double has joined the squad and the hero is busy
        // with the nearer enemy, or it would prove nothing about either.
        StepUntil(() => UnitManager.Get()!.GetSquad(hero.GetSquad()).Count == 2 && hero.GetTarget() == near, 10);
        CastFlare(far.GetPosition(), hero);
        StepUntil(() => Hits.Exists(hit => hit.Hit.giver == hero && hit.Hit.taker == far), 4);
    }

    [Fact]
    public void A_walking_unit_turns_at_once_to_a_building_that_a_lesson_points_out()
    {
        Unit near = Dummy(Team.Defender, At(0, 9)), store = Spawn("SBuild_OilStor01", Team.Defender, At(12, -6))[0];
        Unit walker = Spawn("Troop_Bosun01", Team.Attacker, At(0, 0))[0];
        // The walker is caught while still moving and within 2 of its engage distance, when it is
        // about to stop and fight. That is the moment at which a new target is most easily missed.
        StepUntil(() => walker.IsMoving() && BraskUtil.UnitsInRange(near, walker, walker.GetEngageDistance() + 2), 8);
        Assert.Same(near, walker.GetTarget());

        // The store is farther away, so it takes a priority this large to outweigh the distance.
        store.GetTargeting()!.AdjustPriority(10_000);
        Step(.5);
        Assert.Same(store, walker.GetTarget());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_passenger_mans_the_hull_gun_of_a_Lumen(bool dropIn)
    {
        Dummy(Team.Defender, At(0, 6));
        Unit lumen = Spawn("Veh_Lumen01", Team.Attacker, At(0, -2), rank: 2)[0];
        // The Lumen's own weapon and the hull gun have the same giver, so the Bullet property is
        // what tells them apart.
        bool HullGunHasHit() => Hits.Exists(hit => hit.Hit.giver == lumen && hit.Hit.info.HasAttackProperty(AttackProperties.Bullet));
        // First the vehicle fights alone for four seconds to show that the hull gun is silent
        // without a passenger.
        Step(4);
        Assert.False(HullGunHasHit());
        Assert.True(RideAlongPassive.AttachPilot(lumen, Spawn("Hero_Vessaline01", Team.Attacker, At(2, -4))[0], dropIn));
        StepUntil(HullGunHasHit, 8);
    }

    /// <summary>
    /// The second name is the vehicle that fights alone for comparison. It differs from the first
    /// where a boarded vehicle turns into another one, as with the Hauler and the Runabout.
    /// </summary>
    [Theory]
    [InlineData("Veh_Trundle01", "Veh_Trundle01", "Hero_Grannik01")]
    [InlineData("Veh_Hauler01", "Veh_Runabout01", "Hero_Grannik01")]
    [InlineData("Sea_Tug01", "Sea_Tug01", "Hero_Grannik01")]
    [InlineData("Sea_Kettle01", "Sea_Kettle01", "Hero_Grannik01")]
    [InlineData("Sea_Lien01", "Sea_Lien01", "Hero_Vessaline01")]
    public void A_hero_adds_to_the_fire_only_while_on_board(string boarded, string ridden, string hero)
    {
        bool isBoat = TestRange.Find(ridden).m_DeployElement == MovementElement.Sea;
        // The two vehicles fight 30 apart, each with a store of its own in the same relative
        // place, so that their blows can be compared.
        Vector3 aside = new(0, 0, 30);
        foreach (Vector3 place in (Vector3[])[default, aside])
            Dummy(Team.Defender, (isBoat ? TestRange.Waterline : At(0, 6)) + place, "SBuild_OilStor01");
        Unit alone = Spawn(ridden, Team.Attacker, isBoat ? TestRange.Offshore : At(0, 0))[0];
        Unit vehicle = Spawn(boarded, Team.Attacker, (isBoat ? TestRange.Offshore : At(0, 0)) + aside)[0];
        Unit rider = Spawn(hero, Team.Attacker, vehicle.GetPosition())[0];
        Assert.True(RideAlongPassive.AttachPilot(vehicle, rider, dropIn: true));
        Step(15);
        // The ride is looked up through the hero's pilot action, because after boarding it need
        // not be the unit that was boarded.
        Unit ride = UnitManager.Get()!.GetUnit(rider.GetAction<PilotAction2>()!.GetParams().RideID)!;
        // Except compares amounts of damage: what remains are blows of a size that the vehicle
        // without a hero never dealt, and these are the hero's share.
        Assert.NotEmpty(BlowsOf(ride).Except(BlowsOf(alone)));

        // A spell may carry the hero off.
        rider.ResetAI(UnitProcess.Priority.Highest);
        // Shots fired while the hero was on board still land in these two seconds, so the count is
        // taken after them.
        Step(2);
        int landed = Hits.Count;
        Step(8);
        // The vehicle must go on firing, or the empty difference in the next check would be
        // reached by silence.
        Assert.NotEmpty(BlowsOf(ride, landed));
        Assert.Empty(BlowsOf(ride, landed).Except(BlowsOf(alone)));

        IEnumerable<float> BlowsOf(Unit unit, int first = 0) => Hits.Skip(first).Where(hit => hit.Hit.giver == unit).Select(static hit => hit.Hit.info.deltaHP);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_infiltrator_attacks_and_is_exposed_even_if_its_entrance_is_cut_short(bool isInterrupted)
    {
        Unit enemy = Dummy(Team.Defender, At(0, 6)), temp = Spawn("Troop_Temp01", Team.Attacker, At(0, -8))[0];
        StepUntil(() => temp.GetCurrentAction() is InfiltrateAction2, 1);
        // During its entrance the unit can't be targeted. The test is whether this ends even when
        // the entrance doesn't run to its end.
        Assert.False(BraskUtil.IsValidTarget(temp));
        // The reset breaks off the entrance before it can finish by itself, so whatever ends the
        // cover has to happen on this way out too.
        if (isInterrupted)
            temp.ResetAI(UnitProcess.Priority.Highest);
        StepUntil(() => Hits.Exists(hit => hit.Hit.giver == temp && hit.Hit.taker == enemy), 15);
        Assert.True(BraskUtil.IsValidTarget(temp));
    }

    [Fact]
    public void Staplers_slow_everybody_near_their_target()
    {
        // The enemies stand 0, 2, 2 and 8 from the middle one, so three share the effect and the
        // last is out of reach.
        Unit[] enemies = [.. new[] { 0, 2, -2, 8 }.Select(x => Dummy(Team.Defender, At(x, 2)))];
        Spawn("Troop_Stapler01", Team.Attacker, At(0, -4));
        Step(3);
        // The scale must be .75 exactly. Two slowings multiplied together would give .5625.
        Assert.Equal([.75f, .75f, .75f, 1], enemies.Select(static enemy => enemy.GetSpeedScale().GetMoveSpeed()));
    }

    [Fact]
    public void A_hacked_turret_fights_for_the_other_side_for_seven_seconds_in_fifteen()
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 0))[0], neighbour = Dummy(Team.Defender, At(0, 8));
        turret.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        foreach (Unit auditor in Spawn("Troop_Auditor01", Team.Attacker, At(0, -7)))
            auditor.GetHealth().SetMaxHealth(ENDLESS_HEALTH);

        // The last building is not worth an audit, because nobody could attack it meanwhile.
        Dummy(Team.Defender, At(3, 2), "BDef_TankTrap01");
        // With nothing but a barrier beside the dummy, the Auditors hold back for all of these
        // five seconds.
        Step(5);
        Assert.Equal(Team.Defender, turret.GetTeam());
        // The new store gives others something to attack while the turret is on loan, which makes
        // the takeover worthwhile.
        Dummy(Team.Defender, At(0, 20), "BBuild_OilStor01");
        StepUntil(() => turret.GetTeam() == Team.Attacker, 5);
        // The wait before this one ended at the change of side, so the seconds returned here are
        // the length of the takeover.
        Assert.Equal(7, StepUntil(() => turret.GetTeam() == Team.Defender), .5);
        Assert.Contains(Hits, hit => hit.Hit.giver == turret && hit.Hit.taker == neighbour);
        World.Destroy(neighbour.Object);
        // Seven seconds of takeover and eight of waiting make the fifteen from one takeover to the
        // next.
        Assert.Equal(8, StepUntil(() => turret.GetTeam() == Team.Attacker), 1.5);
    }

    [Fact]
    public void A_second_takeover_does_not_undo_the_first()
    {
        Unit turret = Dummy(Team.Defender, At(0, 0), "BDef_MGTurret01");
        Inflict(turret, Asset<HackPassive2>(("m_Allowed", false), ("m_Duration", 3f)));
        Step(1);

        // Squads of another level bring a takeover of their own.
        Inflict(turret, Asset<HackPassive2>(("m_Allowed", false), ("m_Duration", 3f)));
        Step(.1);
        Assert.Equal(Team.Attacker, turret.GetTeam());
        // The second takeover began 1 second after the first and lasts 3, so it ends at 4, and 2.9
        // seconds are left at 1.1. If the end of the first had turned the turret back, it would be
        // 1.9.
        Assert.Equal(2.9, StepUntil(() => turret.GetTeam() == Team.Defender), .2);
    }

    [Fact]
    public void A_hacked_turret_leaves_the_walls_beside_it_alone()
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 0))[0];
        // The wall is 2 away and the store 7, so a choice by distance alone would fall on the
        // wall.
        Unit wall = Dummy(Team.Defender, At(0, 2), "BDef_TankTrap01"), store = Dummy(Team.Defender, At(0, -7), "BBuild_OilStor01");
        Inflict(turret, Asset<HackPassive2>(("m_Allowed", false)));
        Step(3);
        Assert.Equal(0, DamageTo(wall));
        Assert.True(DamageTo(store) > 0);
    }

    [Theory]
    [InlineData("Veh_Trundle01")]
    [InlineData("Air_Postcopter01")]
    public void Side_weapons_shoot_on_a_move_order_but_not_while_stunned(string card)
    {
        // The vehicle crosses from -14 to 13 and passes all three enemies at a distance of 5, with
        // an order to move and none to attack.
        Unit vehicle = Spawn(card, Team.Attacker, At(-14, -3))[0];
        Unit[] enemies = [.. new[] { -6, 0, 6 }.Select(x => Dummy(Team.Defender, At(x, 2)))];
        CastFlare(At(13, -3), vehicle);
        // The move order needs time to begin. Without this second the wait below could end at
        // once, before the vehicle had left.
        Step(1);
        StepUntil(() => vehicle.GetCurrentAction() is not GoToAction2, 12);
        Assert.True(enemies.Sum(DamageTo) > 0);

        // A target right beside the vehicle makes sure that silence under the stun is not for want
        // of somebody to shoot at.
        Dummy(Team.Defender, vehicle.GetPosition() + new Vector3(0, 0, 4));
        Step(3);
        Inflict(vehicle, Asset<StunAction2>(("m_Duration", 4f), ("m_Allowed", false)));
        // Shots already in the air may land in this second. The silence is measured from 1 to 3.5
        // seconds, inside the 4 of the stun.
        Step(1);
        int landed = Hits.Count;
        Step(2.5);
        Assert.Equal(landed, Hits.Count);
    }

    [Theory]
    [InlineData("SDef_Sprayer01", "Troop_SkarnTrooper01", "Troop_Opener01")]
    [InlineData("BDef_Cannon01", "Troop_Surveyor01", "Troop_Deckhand01")]
    public void A_turret_turns_from_those_who_outrange_it_to_those_it_can_hit(string card, string sniper, string fighter)
    {
        Unit turret = Spawn(card, Team.Defender, At(0, 0))[0];
        turret.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        // If the turret has no PowerAction2, the arguments aren't evaluated either, so no dynamo
        // is placed for guns that run without one.
        turret.GetAction<PowerAction2>()?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(5, -3))[0].Get<PowerServerBehaviour>()!);
        // The snipers start 6 beyond the turret's own reach, whichever turret it is.
        Unit[] snipers = Spawn(sniper, Team.Attacker, At(0, turret.GetEngageDistance() + 6));
        Step(8);
        // The turret may take a sniper as its target for want of anything better. It must then let
        // go of it when the fighters come near.
        Assert.Contains(turret.GetTarget(), snipers);
        Assert.DoesNotContain(Hits, landed => landed.Hit.giver == turret);

        Unit[] fighters = Spawn(fighter, Team.Attacker, At(0, -8));
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == turret && fighters.Contains(landed.Hit.taker)), 8);
    }

    [Theory]
    [InlineData("BDef_Sprayer01")]
    [InlineData("SDef_Sprayer01")]
    public void A_nozzle_burns_those_who_stand_side_by_side_at_its_wall(string card)
    {
        Spawn(card, Team.Defender, At(0, 0));
        // The middle dummy is 2 away and the others 1.1 to either side, about 28 degrees off the
        // line, so a flame that is too narrow close to the nozzle would miss them.
        Unit[] row = [Dummy(Team.Attacker, At(0, -2)), Dummy(Team.Attacker, At(-1.1f, -2.1f)), Dummy(Team.Attacker, At(1.1f, -2.1f))];
        Step(6);
        Assert.All(row, static enemy => Assert.NotEqual(0, DamageTo(enemy)));
    }

    [Fact]
    public void A_stunned_turret_stops_watching_its_target()
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 0))[0], target = Dummy(Team.Attacker, At(0, 6));
        // The result is 1 when the barrel points at the target and 0 when it is at right angles to
        // it.
        float AimAtTarget() => Vector3.Dot(turret.Transform.FindDeep("bn_turret01")!.Forward, Vector3.Normalize(target.GetPosition() - turret.GetPosition()));
        StepUntil(() => AimAtTarget() > .99f, 3);
        Inflict(turret, Asset<StunAction2>(("m_Duration", 2f), ("m_Allowed", false)));
        Step(.2);
        // The target jumps a quarter of the way round the turret, so a barrel that keeps still
        // reads 0 and one that follows would go back towards 1.
        target.Transform.Position = At(6, 0);
        // Only 1.7 of the 2 seconds of stun have passed when the aim is read; the wait after that
        // lets it run out and the turret turn again.
        Step(1.5);
        Assert.Equal(0, AimAtTarget(), .1);
        StepUntil(() => AimAtTarget() > .99f, 3);
    }

    [Theory]
    [InlineData("BDef_Mortar01", Team.Defender, 3.5)]
    [InlineData("BDef_Cannon01", Team.Defender, 2)]
    [InlineData("Troop_Lobber01", Team.Attacker, 2)]
    public void A_slow_weapon_whose_target_has_just_fallen_fires_at_the_next(string card, Team team, double limit)
    {
        Unit gun = Spawn(card, team, At(0, -4))[0];
        Dummy(BraskUtil.GetEnemyTeam(team), At(-1.5f, 3));
        Dummy(BraskUtil.GetEnemyTeam(team), At(1.5f, 3));
        // The target has to fall after the attack has begun and before anything lands, so that the
        // shot is left without its target.
        StepUntil(() => gun.GetCurrentAction() is BaseAttackAction2, 10);
        Strike(gun.GetTarget()!, 1e6f);
        // The other dummy is 3 aside and still in reach. The limit is what matters here: starting
        // the whole attack over would take too long.
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == gun), limit);
    }

    [Fact]
    public void Auditors_save_their_audit_for_a_turret()
    {
        Unit store = Spawn("BBuild_OilStor01", Team.Defender, At(0, 0))[0];
        store.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Unit[] auditors = Spawn("Troop_Auditor01", Team.Attacker, At(0, -8));
        // For six seconds the store is all there is, and each Auditor must be seen hitting it, so
        // holding back the audit doesn't mean standing idle.
        Step(6);
        Assert.All(auditors, auditor => Assert.Contains(Hits, hit => hit.Hit.giver == auditor && hit.Hit.taker == store));

        // Beside the store, which stays their target.
        Unit turret = Dummy(Team.Defender, At(5, -2), "BDef_MGTurret01");
        StepUntil(() => turret.GetTeam() == Team.Attacker, 5);
        // The audit goes to the turret without making it the target, so the attack on the store
        // goes on.
        Assert.All(auditors, auditor => Assert.Same(store, auditor.GetTarget()));
    }

    [Fact]
    public void Auditors_leave_the_turret_that_friends_are_felling_to_them()
    {
        Unit felled = Dummy(Team.Defender, At(-3, 0), "BDef_MGTurret01"), other = Dummy(Team.Defender, At(4, 1), "BDef_MGTurret01");
        // A store far behind gives a turret somebody of its own side to protect, without which no
        // audit would be spent on either.
        Dummy(Team.Defender, At(0, 20), "BBuild_OilStor01");
        Unit[] friends = Spawn("Troop_Deckhand01", Team.Attacker, At(-5, -4));
        // The takeover may be tried only once the friends have chosen their turret, because that
        // choice is what the Auditors are to respect.
        StepUntil(() => DamageTo(felled) > 0, 8);
        Assert.All(friends, friend => Assert.Same(felled, friend.GetTarget()));
        Spawn("Troop_Auditor01", Team.Attacker, At(-1, -7));
        StepUntil(() => other.GetTeam() == Team.Attacker, 8);
        Assert.Equal(Team.Defender, felled.GetTeam());
    }

    [Fact]
    public void Auditors_sent_to_a_turret_take_over_none_on_the_way()
    {
        Unit passed = Dummy(Team.Defender, At(4, 0), "BDef_MGTurret01"), wanted = Dummy(Team.Defender, At(0, 14), "BDef_Cannon01");
        Unit[] auditors = Spawn("Troop_Auditor01", Team.Attacker, At(0, -12));
        Step(.2);
        CastFlare(wanted.GetPosition(), auditors);
        // The wait ends with either takeover, so a wrong one is caught when it happens and not
        // after it has worn off.
        StepUntil(() => wanted.GetTeam() == Team.Attacker || passed.GetTeam() == Team.Attacker, 15);
        Assert.Equal(Team.Defender, passed.GetTeam());
    }

    [Theory]
    [InlineData("BDef_Lamp01", false)]
    [InlineData("BDef_Cannon01", true)]
    [InlineData("BDef_Flak01", false)]
    public void Auditors_pass_over_a_gun_that_is_switched_off_or_has_nobody_to_fight(string card, bool isStunned)
    {
        Unit idle = Spawn(card, Team.Defender, At(0, 0))[0], turret = Dummy(Team.Defender, At(4, 1), "BDef_MGTurret01");
        // The effect lasts 20 seconds and so covers the 6 seconds in which the Auditors make their
        // choice.
        if (isStunned)
            Inflict(idle, Asset<EMPAction2>(("m_Duration", 20f), ("m_Allowed", false)));
        // The flak gets a dynamo so that lack of power can't be the reason for passing it over;
        // what it lacks is a flyer of its own side to shoot at.
        if (card == "BDef_Flak01")
            Spawn("BBuild_Dynamo01", Team.Defender, At(-4, 0));
        Dummy(Team.Defender, At(0, 20), "BBuild_OilStor01");
        Spawn("Troop_Auditor01", Team.Attacker, At(0, -8));
        StepUntil(() => turret.GetTeam() == Team.Attacker, 6);
        Assert.Equal(Team.Defender, idle.GetTeam());
    }

    [Fact]
    public void Auditors_fight_a_gun_with_nobody_of_its_own_side_in_range()
    {
        Unit gun = Spawn("BDef_MGTurret01", Team.Defender, At(0, 0))[0];
        gun.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        // The store is 20 away, out of the gun's reach, so the gun would find nothing to shoot at
        // after a takeover.
        Dummy(Team.Defender, At(0, 20), "BBuild_OilStor01");
        Spawn("Troop_Auditor01", Team.Attacker, At(0, -7));
        Step(5);
        Assert.Equal(Team.Defender, gun.GetTeam());
        Assert.Contains(Hits, hit => hit.Hit.taker == gun);
    }

    [Fact]
    public void A_blow_under_way_spares_a_turret_that_is_taken_over()
    {
        Unit turret = Dummy(Team.Defender, At(0, 0), "BDef_MGTurret01"), digger = Spawn("Troop_Footing01", Team.Attacker, At(0, -5))[0];
        StepUntil(() => digger.GetCurrentAction() is AttackAction2, 6);
        Inflict(turret, Asset<HackPassive2>(("m_Allowed", false), ("m_Duration", 3f)));
        // Two of the three seconds of takeover pass, long enough for the blow to fall while the
        // turret is still on the digger's side.
        Step(2);
        Assert.Equal(0, DamageTo(turret));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Auditors_take_over_one_turret_at_a_time(bool isOneLate)
    {
        Unit[] turrets = [Dummy(Team.Defender, At(-3, 0), "BDef_MGTurret01"), Dummy(Team.Defender, At(3, 0), "BDef_MGTurret01")];
        Dummy(Team.Defender, At(0, 20), "BBuild_OilStor01");
        Unit[] auditors = Spawn("Troop_Auditor01", Team.Attacker, At(0, -7));
        Step(1);
        // A late member of the squad acts while the first takeover is running, when it might take
        // the other turret for itself.
        if (isOneLate)
            Inflict(auditors[1], Asset<StunAction2>(("m_Duration", 2f), ("m_Allowed", false)));
        int most = 0;
        // Step(0) moves on by one frame, so 12 seconds are watched frame by frame and even a short
        // overlap is seen.
        for (int frame = 0; frame < 12 * FramesPerSecond; frame++, Step(0))
            most = Math.Max(most, turrets.Count(static turret => turret.GetTeam() == Team.Attacker));
        // The most must be exactly 1: 0 would mean that no turret was taken over at all.
        Assert.Equal(1, most);
    }

    [Fact]
    public void A_bosun_keeps_the_protection_that_others_give_him()
    {
        Dummy(Team.Defender, At(0, 3));
        Unit bosun = Spawn("Troop_Bosun01", Team.Attacker, At(0, 0))[0];
        StepUntil(() => Hits.Exists(hit => hit.Hit.giver == bosun), 6);
        var braced = Asset<DamageReductionPassive>(("m_Allowed", false), ("m_Duration", 5f), ("m_DamageScale", .5f));
        Inflict(bosun, braced);
        Step(.1);
        // The passive is recognised by the asset it came from, so a protection that the Bosun
        // gives himself doesn't count. Of its 5 seconds .1 has passed already.
        Assert.Equal(4.9, StepUntil(() => !bosun.GetProcessor().GetPassives().Any(passive => passive.IsActive && passive.GetSource() == braced)), .2);
    }

    [Theory]
    [InlineData("SBuild_OilStor01")]
    [InlineData("SBuild_HQ01")]
    public void The_kettles_missiles_go_to_a_wall_only_when_there_is_no_other_building(string card)
    {
        Unit wall = Dummy(Team.Defender, At(-6, -4), "SDef_TankTrap01"), building = Dummy(Team.Defender, At(0, 8), card);
        Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore);
        // One missile does 300, as the stun test below shows, so 900 takes three of them.
        StepUntil(() => DamageTo(building) >= 900, 8);
        Assert.Equal(0, DamageTo(wall));
        // With the building gone the wall is the last thing left to aim at, and now it has to be
        // hit.
        World.Destroy(building.Object);
        StepUntil(() => DamageTo(wall) >= 900, 25);
    }

    [Fact]
    public void The_kettle_keeps_missiles_that_it_can_not_fire_yet()
    {
        Dummy(Team.Defender, TestRange.Waterline - new Vector3(4, 0, 0), "SDef_SeaGun01");
        Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore);
        // For five seconds the gun at the waterline is the only enemy, and the missiles must not
        // be used up on it or lost.
        Step(5);
        Unit store = Dummy(Team.Defender, At(0, 8), "SBuild_OilStor01");
        StepUntil(() => DamageTo(store) >= 300, 6);
    }

    [Fact]
    public void A_stun_in_the_kettles_volley_costs_no_missile()
    {
        Unit store = Dummy(Team.Defender, At(0, 8), "SBuild_OilStor01"), kettle = Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore)[0];
        // The first missile is in the air and the others are still to come, so the stun cuts the
        // volley in the middle.
        StepUntil(static () => World.First<Projectile>() != null, 5);
        Inflict(kettle, Asset<StunAction2>(("m_Duration", 1f), ("m_Allowed", false)));
        Step(4);
        // Exactly the one missile that had left has landed. Three more are needed for the 1200
        // that follow.
        Assert.Equal(300, DamageTo(store));
        StepUntil(() => DamageTo(store) >= 1200, 8);
    }

    [Fact]
    public void A_tug_aims_at_the_walls_between_guns_only_when_told_to()
    {
        // The guns stand 6 apart along the shore and the wall 1.2 from the middle one, so the wall
        // lies among targets that are worth more.
        Unit[] guns = [.. new[] { -6f, 0, 6 }.Select(z => Dummy(Team.Defender, TestRange.Waterline + new Vector3(2, 0, z), "SDef_MGTurret01"))];
        Unit wall = Dummy(Team.Defender, TestRange.Waterline + new Vector3(2, 0, 1.2f), "SDef_TankTrap01");
        Unit tug = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore)[0];
        StepUntil(() => Array.TrueForAll(guns, static gun => DamageTo(gun) > 0), 6);
        Assert.Equal(0, DamageTo(wall));
        // The flare makes the wall a target by order, which the tug must obey although it would
        // not choose it.
        CastFlare(wall.GetPosition(), tug);
        StepUntil(() => DamageTo(wall) > 0, 6);
    }

    [Fact]
    public void Linemen_hit_a_whole_row_that_they_walk_up_to()
    {
        // The row lies along the line of approach, 0, 1.5 and 3 deep, so one attack has to reach
        // past the first unit to hurt the last.
        Unit[] row = [.. new[] { 0, 1.5f, 3 }.Select(z => Dummy(Team.Defender, At(0, z)))];
        Spawn("Troop_Lineman01", Team.Attacker, At(0, -9));
        StepUntil(() => Hits.Count > 0, 10);
        Step(3);
        Assert.All(row, static unit => Assert.True(DamageTo(unit) > 0));
    }

    [Fact]
    public void Lobbers_take_out_the_big_jar_only_once_they_can_throw_it()
    {
        Dummy(Team.Defender, At(0, 10), "SBuild_OilStor01");
        // The thrower starts 30 from the store, so there is a long walk on which the big jar could
        // be wasted.
        Unit thrower = Spawn("Troop_Lobber01", Team.Attacker, At(0, -20), rank: 2)[0];
        StepUntil(() => Hits.Count > 0, 15);
        // Damage is negative in deltaHP. An ordinary throw does about m_DPS times the cooldown, so
        // a first hit of more than 1.5 times that must be the big jar.
        Assert.True(-Hits[0].Hit.info.deltaHP > 1.5 * thrower.GetData().m_DPS * NumberOf("Troop_Lobber01", "Cooldown"), $"{Hits[0].Hit.info.deltaHP}");
    }

    [Theory]
    [InlineData("Troop_Patcher01", "Troop_Bosun01", "HealHPS")]
    [InlineData("Troop_Patcher01", "Troop_Diver01", "HealHPS")]
    [InlineData("Troop_Warrantor01", "Troop_Auditor01", "HealArmorHPS")]
    [InlineData("Troop_Warrantor01", "Veh_Lumen01", "HealArmorHPS")]
    [InlineData("Troop_Warrantor01", "Air_Gavel01", "HealArmorHPS")]
    public void Healers_follow_a_friend_closely_and_help_as_soon_as_it_is_hurt(string card, string friend, string column)
    {
        Unit patient = SpawnWith(friend, Team.Attacker, At(0, 7));
        Unit[] healers = Spawn(card, Team.Attacker, At(0, -8));
        Step(6);
        Assert.All(healers, healer => Assert.InRange(BraskUtil.DistanceBetweenUnits(healer, patient), 1, 3.5f));

        Strike(patient, 120);
        // DamageTo is the balance of damage and healing, so it falls below 120 with the first
        // help.
        StepUntil(() => DamageTo(patient) < 120, 2);
        // One portion is the healing of 1.5 seconds, taken from a different column for health and
        // for armour.
        Assert.Equal(NumberOf(card, column) * 1.5f, Hits[^1].Hit.info.deltaHP, .1);
        StepUntil(() => DamageTo(patient) < 5, 6);
    }

    [Theory]
    [InlineData("Troop_Patcher01", "Troop_Bosun01")]
    [InlineData("Troop_Warrantor01", "Troop_Auditor01")]
    public void Healers_help_the_worst_hurt_first(string card, string friend)
    {
        Unit worse = SpawnWith(friend, Team.Attacker, At(-1.5f, 0)), better = SpawnWith(friend, Team.Attacker, At(1.5f, 0));
        Strike(worse, 120);
        Strike(better, 60);
        Spawn(card, Team.Attacker, At(0, -4));

        // Health and armour are added up, so that a healer and a repairer can be judged by the
        // same condition; only help makes the sum positive.
        StepUntil(() => Hits.Exists(static hit => hit.Hit.deltaHealth + hit.Hit.deltaArmor > 0), 5);

        Assert.Same(worse, Hits.First(static hit => hit.Hit.deltaHealth + hit.Hit.deltaArmor > 0).Hit.taker);
    }

    [Fact]
    public void Healers_follow_friends_who_hide_only_to_help_them()
    {
        Unit[] hidden = [Dummy(Team.Attacker, At(-1, 4)), Dummy(Team.Attacker, At(1, 4))];
        // The friends stay hidden for 60 seconds, far longer than the test runs.
        foreach (Unit friend in hidden)
            Inflict(friend, Asset<StealthPassive2>(("m_Duration", 60f)));
        Unit[] healers = Spawn("Troop_Patcher01", Team.Attacker, At(0, -6), rank: 2);
        Step(4);
        // The healers started at -6 and may stray by 2 either way. Following the hidden friends at
        // 4 would take them well out of that band.
        Assert.All(healers, static healer => Assert.InRange(healer.GetPosition().Z, At(0, -8).Z, At(0, -4).Z));

        foreach (Unit friend in hidden)
            Strike(friend, 5000);
        StepUntil(() => hidden.All(static friend => DamageTo(friend) < 5000), 7);
        // The help itself must not reveal the friends.
        Assert.DoesNotContain(hidden, BraskUtil.IsValidTarget);
    }

    [Fact]
    public void Repairers_stay_with_those_who_need_them_instead_of_following_old_wounds()
    {
        Unit near = SpawnWith("Troop_Auditor01", Team.Attacker, At(0, 0)), far = SpawnWith("Troop_Auditor01", Team.Attacker, At(0, 30));
        // The near friend lacks 60. The far one took 200 and gets back at most 120 as armour, so
        // it lacks at least 80 and would win if the size of the wound alone decided.
        Strike(near, 60);
        Strike(far, 200);
        HitManager.ApplyHit(new Hit(null, far, new AttackInfo(120, heal: true) { m_AttackProperties = AttackProperties.HealArmor }));
        // The blows and the repair of the preparation are in the list too and would otherwise be
        // the first entries.
        Hits.Clear();
        Spawn("Troop_Warrantor01", Team.Attacker, At(0, -3));

        StepUntil(() => Hits.Count > 0, 20);

        Assert.Same(near, Hits[0].Hit.taker);
    }

    [Fact]
    public void Repairers_do_not_run_to_a_damaged_turret_that_was_taken_over()
    {
        Unit friend = SpawnWith("Troop_Auditor01", Team.Attacker, At(0, -6)), turret = Dummy(Team.Defender, At(0, 2), "BDef_MGTurret01");
        Strike(turret, 5e4f);
        // For 6 seconds the turret counts as a friend, and a badly damaged one; the check comes
        // after 3, when it still does.
        Inflict(turret, Asset<HackPassive2>(("m_Allowed", false), ("m_Duration", 6f)));
        Unit repairer = Spawn("Troop_Warrantor01", Team.Attacker, At(0, -4))[0];
        Step(3);
        Assert.Same(friend, repairer.GetTarget());
    }

    [Fact]
    public void A_second_helping_hops_on_to_two_more_friends()
    {
        Unit[] friends = [.. new[] { 0, 3, 6, 9 }.Select(z => SpawnWith("Troop_Bosun01", Team.Attacker, At(0, z)))];
        // The first friend is hurt the most and so gets the help first; the others lack enough to
        // take in whatever hops on to them.
        foreach (Unit friend in friends)
            Strike(friend, friend == friends[0] ? 380 : 100);
        // One healer is taken away so that its portions don't mix with those of the one that is
        // measured.
        World.Destroy(Spawn("Troop_Patcher01", Team.Attacker, At(0, -4), rank: 2)[1].Object);
        StepUntil(() => DamageTo(friends[0]) < 380, 5);
        Step(.8);
        float portion = NumberOf("Troop_Patcher01", "HealHPS") * 1.5f;
        // What each friend regained is counted in portions: 2 for the first, then .6 and .6 times
        // .6, which is .36. The fourth gets nothing, because the help hops twice at most.
        Assert.Equal([2, .6, .36, 0], friends.Select(friend => Math.Round(((friend == friends[0] ? 380 : 100) - DamageTo(friend)) / portion, 2)));
    }

    [Fact]
    public void A_mine_waits_for_a_walker_and_takes_its_neighbours_but_no_flyer_or_stolen_turret_along()
    {
        Unit mine = Spawn("SDef_Mine01", Team.Defender, At(0, 0))[0];
        // The flyer is right above the mine and the near walker 3.4 away: the one doesn't set it
        // off at any distance, the other is too far to do so but not too far to be hurt.
        Unit flyer = Dummy(Team.Attacker, At(0, 0), "Air_Gull01"), near = Dummy(Team.Attacker, At(3.4f, 0)), far = Dummy(Team.Attacker, At(0, 6));
        Unit turret = Dummy(Team.Attacker, At(0, 2), "SDef_MGTurret01");

        // Like a Bosun, it draws fire.
        near.GetTargeting()!.AdjustPriority(6);
        Step(2);
        Assert.True(mine.Exists());

        Unit walker = Dummy(Team.Attacker, At(-1, 0));
        StepUntil(() => !mine.Exists(), 1);
        // The turret is only 2 away, nearer than the second dummy that takes the full 180, so it
        // is spared for what it is and not for its distance.
        Assert.Equal([180, 180, 0, 0, 0], new[] { walker, near, far, flyer, turret }.Select(DamageTo));
    }

    [Fact]
    public void Nobody_sees_a_mine_before_it_bursts()
    {
        Unit mine = Spawn("SDef_Mine01", Team.Defender, At(0, 0))[0];
        Unit[] squad = Spawn("Troop_Deckhand01", Team.Attacker, At(0, -8));
        Step(6);
        Assert.Equal(0, DamageTo(mine));

        // The store lies beyond the mine, so the squad now has a reason to walk over it.
        Spawn("SBuild_OilStor01", Team.Defender, At(0, 9));
        StepUntil(() => !mine.Exists(), 10);
        Assert.Contains(squad, static walker => DamageTo(walker) > 0);
    }

    [Theory]
    [InlineData("SDef_Lookout01", Team.Defender, 9, true)]
    [InlineData("BBuild_Radar01", Team.Defender, 7, true)]
    [InlineData("BBuild_Radar01", Team.Defender, 12, false)]
    [InlineData("BBuild_Radar01", Team.Attacker, 7, false)]
    public void Detectors_keep_hidden_enemies_within_their_reach_revealed(string detector, Team team, float distance, bool reveals)
    {
        // The detector stands at -5, so the spy is exactly the given distance away: a radar
        // reveals at 7 but not at 12, and one on the spy's own side reveals nothing at 7.
        Unit spy = Dummy(Team.Attacker, At(0, distance - 5));
        Spawn(detector, team, At(0, -5));
        Inflict(spy, Asset<StealthPassive2>(("m_Duration", 4f), ("m_Allowed", false)));
        // Hiding and detection may take a moment to settle before each frame is held to the
        // expected state.
        Step(.7);
        for (int frame = 0; frame < 3 * FramesPerSecond; frame++)
        {
            // Checked in each frame, because a spy that flickers in and out of sight would pass a
            // single look. The 3.7 seconds so far lie within the 4 of the stealth.
            Assert.Equal(reveals, BraskUtil.IsValidTarget(spy));
            Step(0);
        }

        Step(1);
        Assert.True(BraskUtil.IsValidTarget(spy));
        // By now the stealth has run out by itself, so the spy must be visible and nobody may be
        // left on the list of the hidden.
        Assert.Empty(StealthManager.GetStealthed());
    }

    [Fact]
    public void A_detector_that_is_switched_off_reveals_nobody()
    {
        Unit lookout = Spawn("SDef_Lookout01", Team.Defender, At(0, -5))[0], spy = Dummy(Team.Attacker, At(0, 0));
        Inflict(lookout, Asset<EMPAction2>(("m_Duration", 3f), ("m_Allowed", false)));
        Inflict(spy, Asset<StealthPassive2>(("m_Duration", 8f), ("m_Allowed", false)));
        Step(2);
        Assert.False(BraskUtil.IsValidTarget(spy));
        // The detector wakes at 3 seconds and the stealth would last until 8, so being seen by 4
        // is the detector's work.
        StepUntil(() => BraskUtil.IsValidTarget(spy), 2);
    }

    [Theory]
    [InlineData("Troop_Diver01", Team.Attacker, Team.Defender)]
    [InlineData("Troop_Intern01", Team.Defender, Team.Attacker)]
    public void Idlers_hide_until_there_is_something_to_shoot_and_then_stay_out(string card, Team team, Team enemy)
    {
        Unit idler = Spawn(card, team, At(0, 0))[0];
        // Without an enemy the unit must have hidden by the end of these eight seconds.
        Step(8);
        Assert.False(BraskUtil.IsValidTarget(idler));

        Unit target = Dummy(enemy, At(0, 5));
        StepUntil(() => DamageTo(target) > 0, 3);
        // After its first hit it has to stay visible in each frame for five seconds; hiding
        // between two shots would fail.
        for (int frame = 0; frame < 5 * FramesPerSecond; frame++)
        {
            Assert.True(BraskUtil.IsValidTarget(idler));
            Step(0);
        }
    }

    [Fact]
    public void Divers_use_torpedoes_against_what_floats()
    {
        Unit gun = Dummy(Team.Defender, TestRange.Offshore + new Vector3(-2, 0, 7), "SDef_SeaGun01");
        Spawn("Troop_Diver01", Team.Attacker, TestRange.Offshore);
        StepUntil(() => DamageTo(gun) > 0, 6);
        // The amount tells the weapons apart: the first hit must be that of the secondary one.
        Assert.Equal(-NumberOf("Troop_Diver01", "SecondaryDPS"), Hits[0].Hit.info.deltaHP, .1);
    }

    [Fact]
    public void Surveyors_set_up_after_every_move_before_they_shoot()
    {
        Unit target = Dummy(Team.Defender, At(0, 9)), surveyor = Spawn("Troop_Surveyor01", Team.Attacker, At(0, -9))[0];
        for (int move = 0; move < 2; move++)
        {
            StepUntil(surveyor.IsMoving, 6);
            StepUntil(() => !surveyor.IsMoving());
            // The time from standing still to the hit is the set-up time. Comparing hit.Time with
            // the present keeps the shot of the first round from ending the wait of the second.
            Assert.InRange(StepUntil(() => Hits.Exists(hit => hit.Hit.giver == surveyor && hit.Time >= Time.Now)), 2.5, 3.5);
            // The target jumps 9 aside, out of reach, so the surveyor has to walk and set up
            // again.
            target.Transform.Position += new Vector3(9, 0, 0);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Surveyors_who_are_called_away_while_they_set_up_shoot_once_before_they_go(bool hasTargetFallen)
    {
        Unit near = Dummy(Team.Defender, At(0, 0)), beside = Dummy(Team.Defender, At(2, 0));
        Unit surveyor = Spawn("Troop_Surveyor01", Team.Attacker, At(0, -6))[0];
        StepUntil(() => surveyor.GetCurrentAction() is SetupAttackAction2, 12);
        Unit far = Dummy(Team.Defender, At(0, 40));
        // The priority calls the surveyor to an enemy 40 away, although two others stand within
        // reach.
        far.GetTargeting()!.AdjustPriority(1000);
        // If the one it was aiming at falls, the shot has to go to the one beside it; otherwise
        // either of the two will do.
        if (hasTargetFallen)
            Strike(surveyor.GetTarget()!, 1e6f);

        StepUntil(() => Hits.Exists(hit => hit.Hit.giver == surveyor), 4);
        Assert.True(Hits[^1].Hit.taker == near || Hits[^1].Hit.taker == beside);
        StepUntil(() => surveyor.GetTarget() == far && surveyor.IsMoving(), 4);
    }

    [Fact]
    public void Surveyors_sent_ahead_set_up_only_where_they_reach_somebody()
    {
        Unit gun = Dummy(Team.Defender, At(9, 9), "SDef_MGTurret01"), surveyor = Spawn("Troop_Surveyor01", Team.Attacker, At(-9, -9))[0];
        // From the place of the flare the gun is still about 20 away, so setting up on arrival
        // would reach nobody.
        CastFlare(At(-9, 0), surveyor);
        StepUntil(() => surveyor.GetCurrentAction() is SetupAttackAction2, 20);
        Assert.True(BraskUtil.UnitsInRange(gun, surveyor, surveyor.GetEngageDistance()));
    }

    [Fact]
    public void Surveyors_on_guard_are_ready_for_whoever_lands()
    {
        Spawn("Troop_Surveyor01", Team.Defender, At(0, 0));
        Step(6);
        Unit intruder = Dummy(Team.Attacker, At(0, 6));
        // Setting up takes at least 2.5 seconds after a move, so a hit within 1.5 shows that it
        // was done before the enemy came.
        StepUntil(() => DamageTo(intruder) > 0, 1.5);
    }

    [Fact]
    public void A_surveyor_goes_on_setting_up_after_an_order()
    {
        Dummy(Team.Defender, At(0, 3));
        Unit surveyor = Spawn("Troop_Surveyor01", Team.Attacker, At(0, 0))[0];
        StepUntil(() => surveyor.GetCurrentAction() is SetupAttackAction2, 2);
        Step(1);
        surveyor.ResetAI(UnitProcess.Priority.Medium);
        Step(.1);

        Assert.IsType<SetupAttackAction2>(surveyor.GetCurrentAction());
        // After 1.1 seconds of setting up, 1 to 2 are left. Starting again would take 2.5 or more.
        Assert.InRange(StepUntil(() => Hits.Count > 0), 1, 2);
    }

    [Fact]
    public void The_Trundle_fires_both_guns_beside_its_barrage()
    {
        Dummy(Team.Defender, At(0, 3));
        Spawn("Veh_Trundle01", Team.Attacker, At(0, -4), rank: 2);
        Step(25);
        // The vehicle's weapons are told apart by the size of their hits; deltaHP is negative, so
        // the sum is about 0 for a match.
        int Count(float damage) => Hits.Count(hit => Math.Abs(hit.Hit.info.deltaHP + damage) < .1f);
        Assert.Equal(2, Count(380));
        // The hits of 60 come about every 1.5 seconds, 25 / 1.5 = 16.7 in all. Those of 9 below
        // come three times as often, about 50 in the same time.
        Assert.InRange(Count(40 * 1.5f), 15, 17);
        Assert.InRange(Count(18 * 1.5f / 3), 44, 51);
    }

    [Fact]
    public void An_overruled_turret_sleeps_on_while_the_gavel_strikes_it()
    {
        Unit turret = Dummy(Team.Defender, At(0, 3), "BDef_Cannon01");
        Spawn("Air_Gavel01", Team.Attacker, At(0, -3), rank: 2);
        StepUntil(() => turret.GetCurrentAction() is SleepAction2, 10);
        // Here a blow must not wake the sleeper, unlike the sleep in
        // Two_stuns_hold_until_the_later_end. The full 3 seconds have to pass while the gavel goes
        // on striking.
        Assert.Equal(3, StepUntil(() => turret.GetCurrentAction() is not SleepAction2), .1);
    }

    [Fact]
    public void A_gavel_saves_its_sleep_for_those_who_fight()
    {
        Dummy(Team.Defender, At(0, 3), "BBuild_OilStor01");
        Unit gavel = Spawn("Air_Gavel01", Team.Attacker, At(0, -3), rank: 2).Single();
        Step(25);
        // The gavel must have attacked, or the unused ammunition would prove nothing.
        Assert.Contains(Hits, static hit => hit.Hit.info.deltaHP < 0);
        Assert.True(gavel.GetAction<SpecialAttackAction2>()!.HasAmmo());
    }

    [Fact]
    public void A_straight_shot_turns_its_unit_and_hits_everything_on_the_line_once()
    {
        // The first two are on the line or 1 beside it and must each be hit once; the third is 4
        // aside and must not be.
        Unit[] enemies = [Dummy(Team.Defender, At(3, 0)), Dummy(Team.Defender, At(7, 1)), Dummy(Team.Defender, At(5, 4))];
        Unit bailiff = SpawnWith("Hero_Bailiff01", Team.Attacker, At(0, 0), Asset<StraightShotAction2>(
            ("m_Attack", new AttackInfo(700)), ("m_ProjectilePrefab", Resources.Find<Template>("Shot_Writ")!), ("m_StateName", "Spell"), ("m_Allowed", false)));
        StraightShotAction2 shot = bailiff.GetAction<StraightShotAction2>()!;
        // The target has to be set before the request, since the shot takes its direction from it.
        shot.SetTarget(new Vector3(10, 0, 0), 1);
        shot.Request();
        Step(3);
        Assert.Equal(1, bailiff.Transform.Forward.X, .001);
        Assert.Equal([700, 700, 0], enemies.Select(DamageTo));
    }

    [Fact]
    public void A_two_stage_missile_climbs_out_of_view_and_ends_with_the_shell_it_drops()
    {
        Unit target = Dummy(Team.Defender, At(5, 5));
        var missile = World.Create("Missile").Add<MissileShipProjectileBehaviour>();
        missile.m_ProjectilePrefab = Resources.Find<Template>("Shot_Keg")!;
        missile.Transform.Position = At(0, 0);
        // The prefab and the position are set first, because the flight is set up from here on
        // with the target and the attack.
        missile.SetUp(World.Create("Camera").Add<Camera>(), Vector2.Zero, target.GetPosition(), Team.Defender, new AttackInfo(90));
        Step(3.9);
        Assert.True(missile.Transform.Position.Y > 50);
        StepUntil(() => DamageTo(target) == 90, 3);
        // The missile must disappear with its shell and not stay behind, out of view.
        Step(.1);
        Assert.False(missile.Exists());
    }

    /// <summary>
    /// Reads a tuning value of a soldier card without rank bonuses. The card has to be in SoldierDB
    /// and the column among its values, since neither is checked.
    /// </summary>
    private static float NumberOf(string card, string column) =>
        TunableHandle.Create(DBManager.Tables, SoldierDB.Get(NameId.Of(card))!, RankupData.NO_RANK).TuningValues[column].FloatValue;

    /// <summary>
    /// Loads a new spell for each call, so an earlier order isn't touched. The position must be set
    /// before BeginSpell, because it says where the squads are called to.
    /// </summary>
    private void CastAllHands(Vector3 position)
    {
        BaseSpell order = LoadSpell("Sp_B_AllHands01");
        order.Transform.Position = position;
        order.BeginSpell();
    }

    /// <summary>
    /// Places a gun at the centre with a dynamo 4 beside it and connects the two by hand, so it has
    /// power from the start. It is meant for guns with a PowerAction2; others would fail here.
    /// </summary>
    private Unit SpawnPowered(string defence)
    {
        Unit gun = Spawn(defence, Team.Defender, At(0, 0))[0];
        gun.GetAction<PowerAction2>()!.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(4, 0))[0].Get<PowerServerBehaviour>()!);
        return gun;
    }
}
