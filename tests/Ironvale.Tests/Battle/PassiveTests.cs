/*
 * Spawns real cards on the test range, lets game time pass and checks what their passive and
 * opening behaviours do to damage, speed, visibility and movement. The base class opens the range,
 * logs hits in Hits and steps the game at 30 frames a second, so a test is a sequence of spawning,
 * stepping and asserting. Dummies with huge health and no behaviours serve as measuring points: a
 * blow is struck and the loss is read back through DamageFrom. Times are counted from the spawn,
 * so moving a Step shifts all that follows it. Private helpers at the end hold the shared
 * arithmetic.
 */
using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Auras, perks, talents, tunnels and disguises on the cards that carry them.</summary>
public sealed class PassiveTests : RangeTest
{
    /// <summary>
    /// Serves two ends: as maximum health it keeps a unit alive through a whole test, and as the
    /// damage of a Strike it is meant to kill outright.
    /// </summary>
    private const float ENDLESS_HEALTH = 1e5f;

    [Theory]
    [InlineData("Troop_Warrantor01", 1, 100)]
    [InlineData("Troop_Warrantor01", 2, 85)]
    [InlineData("Hero_Vessaline01", 2, 100)]
    [InlineData("Hero_Vessaline01", 3, 90)]
    [InlineData("Sea_Kettle01", 1, 100)]
    [InlineData("Sea_Kettle01", 2, 70)]
    public void Cover_reaches_near_friends_once_and_ends_after_its_giver(string card, int rank, float expected)
    {
        Vector3 place = PlaceOf(card);
        // In order: a friend within reach, a friend far off and an enemy close by. Only the first
        // may be covered, and the enemy also gives the kettle its reason to start.
        Unit[] others =
            [Dummy(Team.Attacker, place + (3 * Vector3.UnitX)), Dummy(Team.Attacker, At(9, 9)), Dummy(Team.Defender, place + (5 * Vector3.UnitX))];
        Unit[] givers = Spawn(card, Team.Attacker, place, rank);
        Step(4);
        // A blow of 100 shows the cover directly: 85 means 15 % less. If two givers' cover
        // multiplied, the same friend would lose about 72, so the exact figure also proves that it
        // counts once.
        Assert.Equal([expected, 100, 100], others.Select(static other => MathF.Round(DamageFrom(100, other))));

        Array.ForEach(givers, static giver => Strike(giver, ENDLESS_HEALTH));
        Step(6);
        Assert.Equal(100, DamageFrom(100, others[0]));
    }

    [Fact]
    public void The_kettle_whistles_once_an_enemy_is_within_reach()
    {
        Unit friend = Dummy(Team.Attacker, TestRange.Offshore + (3 * Vector3.UnitX));
        Spawn("Sea_Kettle01", Team.Attacker, TestRange.Offshore, 2);
        Step(4);
        // Without an enemy on the range the kettle gives no cover, even at the rank that has it.
        // The same friend is struck again below, which works because DamageFrom measures only the
        // new loss.
        Assert.Equal(100, MathF.Round(DamageFrom(100, friend)));
        Dummy(Team.Defender, TestRange.Offshore + (5 * Vector3.UnitX));
        Step(2);
        Assert.Equal(70, MathF.Round(DamageFrom(100, friend)));
    }

    [Fact]
    public void The_signaller_rallies_people_all_the_time_and_hurries_everybody_after_his_horn()
    {
        Unit[] friends = [Dummy(Team.Attacker, At(2, 0)), Dummy(Team.Attacker, At(-3, 0), "Veh_Trundle01")];
        Dummy(Team.Defender, At(0, 12));
        Spawn("Troop_Signaller01", Team.Attacker, At(0, 0));
        Step(4);
        // While the horn lasts, the soldier has both effects, 1.2 * 1.4 = 1.68, and the vehicle
        // only the horn's 1.4. Seven seconds later the horn is over and the soldier's 1.2 remains.
        Assert.Equal([1.68, 1.4], friends.Select(MoveSpeed));
        Step(7);
        Assert.Equal([1.2, 1], friends.Select(MoveSpeed));
        Assert.Equal(1.2f, friends[0].GetSpeedScale().GetAttackSpeed());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Deckhands_sprint_once_after_landing(bool isOrderedAtOnce)
    {
        // The first unit has rank 1 and serves as the control; only the second, at rank 2, may
        // sprint. They stand eight metres apart in the same run, so both see the same timing.
        Unit[] units = [Spawn("Troop_Deckhand01", Team.Attacker, At(-4, 0), 1)[0], Spawn("Troop_Deckhand01", Team.Attacker, At(4, 0), 2)[0]];
        Step(.3);
        // An order this soon after landing must neither swallow the sprint nor start another one,
        // so both cases expect the same speeds at the same moments.
        if (isOrderedAtOnce)
            CastFlare(At(4, 30), units[1]);
        Step(3.7);
        Assert.Equal([1, 1.6], units.Select(MoveSpeed));
        Step(3);
        Assert.Equal([1, 1], units.Select(MoveSpeed));
    }

    [Theory]
    [InlineData("Troop_Diver01", 1, 0)]
    [InlineData("Troop_Diver01", 2, 6)]
    [InlineData("Sea_Lien01", 1, 0)]
    [InlineData("Sea_Lien01", 2, 8)]
    [InlineData("Troop_Footing01", 1, 9)]
    [InlineData("Troop_Footing01", 2, 14)]
    public void Some_cards_fight_unseen_at_first_and_only_once(string card, int rank, float seconds)
    {
        Dummy(Team.Defender, PlaceOf(card) + (5 * Vector3.UnitZ));
        Unit unit = Spawn(card, Team.Attacker, PlaceOf(card), rank)[0];
        int unseenFrames = 0;
        // Frames are counted over 25 seconds, 750 in all, instead of waiting for the unit to
        // appear. A second spell of hiding would therefore add to the count and break the upper
        // bound.
        for (int frame = 0; frame < 25 * FramesPerSecond; frame++)
        {
            // A step of zero seconds still runs one frame, so the unit is looked at in each frame.
            // A rank with 14 seconds must be hidden for 420 to 480 of them.
            Step(0);
            unseenFrames += BraskUtil.IsValidTarget(unit) ? 0 : 1;
        }

        // Landing and surfacing also hide a unit.
        Assert.InRange((float)unseenFrames / FramesPerSecond, seconds, seconds + 2);
    }

    [Fact]
    public void Tunnellers_pass_soldiers_and_cut_a_turrets_power_before_they_surface()
    {
        // The guard stands beside the crew's starting point and the turret farther on, so the crew
        // has to leave an easy target behind. The guard has no behaviours, so harm to the crew
        // can't come from him.
        Unit guard = Dummy(Team.Defender, At(2, -5)), turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 3))[0];
        turret.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Unit[] crew = Spawn("Troop_Footing01", Team.Attacker, At(0, -6));
        // StepUntil returns the seconds it used, and the rest up to 8.5 is stepped here. The check
        // below thus comes at the same age of the crew however soon the turret loses its power,
        // and before their nine unseen seconds are over.
        Step(8.5 - StepUntil(() => turret.GetCurrentAction() is EMPAction2, 4));
        Assert.Equal(0, DamageTo(guard) + crew.Sum(DamageTo));
        Step(5);
        Assert.True(crew.Sum(DamageTo) > 0);
    }

    [Fact]
    public void Tunnellers_who_surface_on_an_ordered_walk_do_not_climb_out_once_more_on_arrival()
    {
        Unit digger = Spawn("Troop_Footing01", Team.Attacker, At(-8, -8))[0];
        // After seven seconds the digger is still below ground, so the order is given there and he
        // surfaces in the middle of the walk of some 22 metres.
        Step(7);
        CastFlare(At(8, 8), digger);
        StepUntil(digger.GetTargetable().IsTargetable, 4);
        StepUntil(() => digger.GetCurrentAction() is not GoToAction2, 15);
        // A second climb would begin on arrival and make him untargetable again. The extra second
        // gives it time to show before the two checks.
        Step(1);
        Assert.True(digger.GetTargetable().IsTargetable());
        Assert.IsType<IdleAction2>(digger.GetCurrentAction());
    }

    [Fact]
    public void Tunnellers_who_are_ordered_to_attack_a_soldier_climb_out_beside_him()
    {
        Unit guard = Dummy(Team.Defender, At(-4, 0));
        Unit[] crew = Spawn("Troop_Footing01", Team.Attacker, At(0, -10));
        // Gives the crew another goal, a turret body without behaviours. Only the order can then
        // explain why they turn to the soldier.
        Dummy(Team.Defender, At(9, 4), "BDef_MGTurret01");
        Step(2);

        CastFlare(guard.GetPosition(), crew);
        // Each member has to land a hit of his own on the guard; one digger's success doesn't
        // count for the rest.
        StepUntil(() => Array.TrueForAll(crew, digger => Hits.Exists(hit => hit.Hit.giver == digger && hit.Hit.taker == guard)), 8);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 1.15f)]
    public void Temps_walk_up_to_a_turret_unharmed_and_open_with_one_triple_shot(int rank, float factor)
    {
        Spawn("BDef_MGTurret01", Team.Defender, At(0, 8))[0].GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Unit[] temps = Spawn("Troop_Temp01", Team.Attacker, At(0, -8), rank);
        // Both sides need endless health: the turret has to last for three attacks of each temp,
        // and the temps have to live to make them.
        Array.ForEach(temps, static temp => temp.GetHealth().SetMaxHealth(ENDLESS_HEALTH));
        StepUntil(() => temps.Any(static temp => temp.GetCurrentAction() is SpecialAttackAction2));
        // Neither side may have hit anything before the first special attack starts, which shows
        // that the turret left the temps alone on their way.
        Assert.Empty(Hits);
        Step(6);
        // An attack consists of two hits here, which are added up. At rank 2 a usual attack is
        // worth 1.2 * 1.15 = 1.38 times the card's DPS and the opening one three times that.
        Assert.All(temps, temp => AssertOpensWithTriple(temp, temp.GetData().m_DPS * 1.2f * factor, hitsPerAttack: 2));
        Assert.True(temps.Sum(DamageTo) > 0);
    }

    [Theory]
    [InlineData("Troop_Temp01")]
    [InlineData("Troop_Opener01")]
    [InlineData("Air_Gavel01")]
    public void A_special_attack_that_is_broken_off_in_its_wind_up_is_made_up_for(string card)
    {
        Dummy(Team.Defender, At(0, 2));
        Unit unit = Spawn(card, Team.Attacker, At(0, -7), 2)[0];
        StepUntil(() => unit.GetCurrentAction() is SpecialAttackAction2);
        // The stun lasts half a second and is checked after .3, while it still holds. It arrives
        // as a hit without damage, so it interrupts the wind-up and nothing else.
        Inflict(unit, Asset<StunAction2>(("m_Allowed", false), ("m_Duration", .5f)));
        Step(.3);
        Assert.IsType<StunAction2>(unit.GetCurrentAction());
        StepUntil(() => unit.GetCurrentAction() is SpecialAttackAction2, 3);
        // The action stays allowed until it has been carried out. Waiting for the flag to drop
        // shows that the second try is completed and not merely begun.
        StepUntil(() => !unit.GetAction<SpecialAttackAction2>()!.IsAllowed, 3);
    }

    [Fact]
    public void Temps_that_were_sent_somewhere_wait_there_until_their_leader_is_given_a_target()
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 8))[0];
        Unit[] temps = Spawn("Troop_Temp01", Team.Attacker, At(0, -8));
        turret.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Step(2);
        // This spell needs only a position and a start. It names no units, unlike the flare below,
        // which lists the squad that it commands.
        BaseSpell orders = LoadSpell("Sp_B_AllHands01");
        orders.Transform.Position = At(8, -8);
        orders.BeginSpell();
        Step(10);
        Assert.All(temps, static temp => Assert.InRange(Vector3.Distance(temp.GetPosition(), At(8, -8)), 0, 5));
        // Ten seconds are enough to arrive, yet all of them must still be in disguise: reaching
        // the place alone doesn't make them drop it.
        Assert.DoesNotContain(temps, BraskUtil.IsValidTarget);

        CastFlare(turret.GetPosition(), temps);
        StepUntil(() => temps.All(temp => Hits.Exists(landed => landed.Hit.giver == temp)), 10);
    }

    [Fact]
    public void Temps_in_disguise_join_those_who_have_dropped_theirs_where_all_were_sent()
    {
        Dummy(Team.Defender, At(0, 6), "BBuild_OilStor01");
        Unit[] temps = Spawn("Troop_Temp01", Team.Attacker, At(0, -8));
        StepUntil(() => temps.Any(BraskUtil.IsValidTarget));
        // Makes sure that the squad is really divided at this point: somebody has dropped the
        // disguise, but the last temp hasn't struck yet. Without this the test could pass on a
        // squad that acts as one.
        Assert.DoesNotContain(Hits, landed => landed.Hit.giver == temps[^1]);
        BaseSpell orders = LoadSpell("Sp_B_AllHands01");
        orders.Transform.Position = At(7, -5);
        orders.BeginSpell();
        StepUntil(() => temps.All(temp => Hits.Exists(landed => landed.Hit.giver == temp)), 15);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void The_repossessor_rushes_in_and_rams_once(int rank, bool stuns)
    {
        Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(0, 8))[0];
        turret.GetHealth().SetMaxHealth(ENDLESS_HEALTH);
        Unit truck = Spawn("Veh_Repossessor01", Team.Attacker, At(0, -8), rank)[0];
        // MoveSpeed rounds to two decimals, which is what makes an exact comparison with 2.33
        // possible.
        StepUntil(() => MoveSpeed(truck) == 2.33, 4);
        StepUntil(() => DamageTo(turret) > 0, 5);
        // One second after the ram a stun must still hold at rank 2. The six seconds that follow
        // leave time for the usual attacks which AssertOpensWithTriple compares with the ram.
        Step(1);
        Assert.Equal(stuns, turret.GetCurrentAction() is StunAction2);
        Step(6);
        Assert.Equal(1, MoveSpeed(truck));
        AssertOpensWithTriple(truck, truck.GetData().m_DPS * 2.4f, hitsPerAttack: 1);
    }

    [Fact]
    public void A_repossessor_that_lands_beside_its_target_rams_it()
    {
        Dummy(Team.Defender, At(0, 0), "BDef_MGTurret01");
        Unit truck = Spawn("Veh_Repossessor01", Team.Attacker, At(0, -4))[0];
        Step(8);
        AssertOpensWithTriple(truck, truck.GetData().m_DPS * 2.4f, hitsPerAttack: 1);
    }

    [Theory]
    [InlineData("Troop_Stapler01")]
    [InlineData("Troop_Auditor01")]
    public void Long_reach_lets_a_squad_stay_a_metre_farther_away(string card)
    {
        // Gives the distance at which the first damage lands on a building 16 metres away. The
        // range is cleared after measuring, or the next call would find the old building and squad
        // in place.
        float Approach(int rank)
        {
            Unit store = Dummy(Team.Defender, At(0, 6), "BBuild_OilStor01"), member = Spawn(card, Team.Attacker, At(0, -10), rank)[0];
            StepUntil(() => DamageTo(store) > 0, 10);
            float distance = BraskUtil.DistanceBetweenUnits(member, store);
            TestRange.Clear();
            Step(1);
            return distance;
        }

        Assert.Equal(Approach(RankupData.NO_RANK) + 1, Approach(1), .2);
    }

    [Theory]
    [InlineData(16, 1.8)]
    [InlineData(0, 1)]
    public void A_tug_goes_full_steam_only_towards_a_target_out_of_reach(float alongTheShore, double speed)
    {
        // The turret's place along the shore decides the case: 16 metres along it is out of the
        // tug's reach and calls for 1.8 times the speed, while straight ahead the speed stays at
        // 1.
        Dummy(Team.Defender, TestRange.Waterline + new Vector3(1, 0, alongTheShore), "SDef_MGTurret01");
        Unit tug = Spawn("Sea_Tug01", Team.Attacker, TestRange.Offshore, rank: 2)[0];
        Step(2.5);
        Assert.Equal(speed, MoveSpeed(tug));
    }

    [Theory]
    [InlineData("Veh_Hauler01", 1)]
    [InlineData("Troop_Auditor01", 2)]
    public void A_fallen_building_pays_a_point_for_each_member_with_the_talent(string card, int extra)
    {
        // Points count only when their icons have flown to the counter.
        World.Copy(Resources.Find<Template>("WorldUINotifications")!);
        var points = World.Create("Points").Add<ActionPoints>();
        var icon = World.Copy(Resources.Find<Template>("Heading")!).GetBelow<Text>()!.Object.Add<UIBipAnimation>();
        // The counter is built by hand here, so its icon, an authored field, has to be set through
        // the type's description.
        AuthoredType.Of(typeof(ActionPoints)).Find("m_IconBip")!.Set(points, icon);
        int Earn(int rank)
        {
            Spawn(card, Team.Attacker, At(-8, -8), rank);
            Unit turret = Spawn("BDef_MGTurret01", Team.Defender, At(8, 8))[0];
            Step(2);
            // Both calls share one counter. It is set to zero just before the blow, so only points
            // for this building are counted.
            points.SetAP(0);
            Strike(turret, ENDLESS_HEALTH);
            Step(8);
            TestRange.Clear();
            return points.GetActionPoints();
        }

        // The difference between the ranks leaves out what the building pays anyway. The hauler
        // adds one point and the two auditors add one each.
        Assert.Equal(Earn(1) + extra, Earn(2));
    }

    [Fact]
    public void Wenna_gains_a_shell_and_the_lumen_mends_its_own()
    {
        HealthBehaviour wenna = Spawn("Hero_Wenna01", Team.Attacker, At(-4, 0), 3)[0].GetHealth();
        Unit lumen = Spawn("Veh_Lumen01", Team.Attacker, At(4, 0))[0];
        Step(2);
        Assert.Equal(1300 / 4, wenna.GetCurrentArmor());
        Strike(lumen, 200);
        Step(10);
        // The blow takes 200, and ten seconds later 140 to 160 are still missing, so 40 to 60 have
        // been mended.
        Assert.InRange(DamageTo(lumen), 140, 160);
    }

    [Theory]
    [InlineData(2, 12)]
    [InlineData(3, 10)]
    public void The_adjuster_dodges_one_hit_in_six(int rank, int landed)
    {
        Unit adjuster = Spawn("Hero_Adjuster01", Team.Attacker, At(0, 0), rank)[0];
        // Twelve hits of 10 make 120 in all. At rank 3 every sixth one misses, two in total, which
        // leaves 100; at rank 2 all twelve land.
        for (int hit = 0; hit < 12; hit++)
        {
            Step(1.5);
            Strike(adjuster, 10);
        }

        Assert.Equal(10 * landed, DamageTo(adjuster), .1);
    }

    [Theory]
    [InlineData("Hero_Plumb01", 2, 1)]
    [InlineData("Hero_Plumb01", 3, 1.2)]
    [InlineData("Hero_Plumb05", 3, 1.2 * 1.412)]
    [InlineData("Hero_Bailiff10", 0, 2.172)]
    public void Every_hit_of_a_hero_grows_with_the_level(string card, int rank, double factor)
    {
        Unit hero = Spawn(card, Team.Attacker, At(0, 0), rank)[0], target = Dummy(Team.Defender, At(0, 5));
        // The hit names the hero as its giver, which Strike doesn't, because the growth belongs to
        // the giver. With rank 3 and level 5 of the same hero, 100 becomes 100 * 1.2 * 1.412 =
        // 169.44.
        HitManager.ApplyHit(new Hit(hero, target, new AttackInfo(100)));
        Assert.Equal(100 * factor, DamageTo(target), .2);
    }

    [Fact]
    public void Ranks_one_and_three_change_something_on_every_card_of_a_player()
    {
        // Collects tuned numbers without spawning anything. The tuple is compared by value, so one
        // changed number is enough to make two ranks differ.
        static object Perks(SoldierData card, int rank)
        {
            var tuning = TunableHandle.Create(DBManager.Tables, card, rank);
            return (tuning.TotalHP, tuning.TotalArmor, tuning.AtkSpeedScale, tuning.AtkRng, tuning.Speed, tuning.Instances, tuning.DeepStrike,
                tuning.FreeResupply);
        }

        Assert.All(SoldierDB.GetValues().Where(static card => !card.m_Hidden), static card =>
        {
            Assert.NotEqual(Perks(card, 0), Perks(card, 1));
            // Works in both directions: a hero must have equal numbers at ranks 2 and 3, and any
            // other card must have at least one that differs.
            Assert.Equal(card.m_Class == SoldierClass.Hero, Perks(card, 2).Equals(Perks(card, 3)));
        });
    }

    /// <summary>
    /// Speeds are products of float factors. Rounding lets the tests compare them with plain
    /// decimals such as 1.68.
    /// </summary>
    private static double MoveSpeed(Unit unit) => Math.Round(unit.GetSpeedScale().GetMoveSpeed(), 2);

    private static Vector3 PlaceOf(string card) => TestRange.Find(card).m_DeployElement == MovementElement.Sea ? TestRange.Offshore : At(-5, -5);

    /// <summary>
    /// Damage adds up on a unit, so the loss is taken as a difference. Near 100,000 a float moves
    /// in steps of about .008, which is why reduced blows are rounded by the callers.
    /// </summary>
    private static float DamageFrom(float damage, Unit taker)
    {
        float before = DamageTo(taker);
        Strike(taker, damage);
        return DamageTo(taker) - before;
    }

    /// <summary>
    /// Groups the giver's hits into attacks in the order they landed and divides the first three
    /// sums by the usual one. With a usual 100 and two hits each, 150 150, 50 50, 50 50 gives 3, 1,
    /// 1. Fewer than three attacks fail too.
    /// </summary>
    private void AssertOpensWithTriple(Unit giver, float usual, int hitsPerAttack) => Assert.Equal([3, 1, 1],
        Hits.Where(logged => logged.Hit.giver == giver).Chunk(hitsPerAttack).Take(3)
            .Select(attack => Math.Round(attack.Sum(static logged => -logged.Hit.info.deltaHP) / usual, 1)));
}
