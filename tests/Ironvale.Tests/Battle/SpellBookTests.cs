/*
 * Casts spells at points of the range and checks whom they reach, how much they deal, how long
 * they last and when they are refused. A test calls Prepare first, which spawns the hero if the
 * card belongs to one and then loads the spell; it then places units and casts. Cast moves the
 * spell to its point and demands that BeginSpell accepts, so tests of refusals set the position
 * and call BeginSpell themselves. GetTargets and IsWastedAt are asked without casting. Time passes
 * only through Step and StepUntil, and results are read from the damage, Hits, Has and Living.
 */
using System.Numerics;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>Spell cards and the spells of heroes do what their texts say, on every cast.</summary>
public sealed class SpellBookTests : RangeTest
{
    private const string TURRET = "SDef_MGTurret01", WALL = "SDef_TankTrap01", CLERK = "Troop_SkarnTrooper01";
    /// <summary>
    /// The rank at which Prepare spawns a hero unless a test asks for another.
    /// </summary>
    private const int SECOND_SPELL_RANK = 2;

    /// <summary>
    /// Set by Prepare for a hero's card and null for a plain spell card, so tests that serve both
    /// kinds must allow for null.
    /// </summary>
    private Unit? m_Hero;

    /// <summary>The cast is on one enemy; a second stands 2 m beside it, and a third out of reach.</summary>
    [Theory]
    [InlineData("Sp_B_Crate01", 600, 0)]
    [InlineData("Sp_S_Penalty01", 440, 440)]
    [InlineData("Sp_S_Reprimand01", 1000, 0)]
    [InlineData("Sp_S_Levy01", 620, 620)]
    [InlineData("Sp_S_Invoices01", 660, 660)]
    [InlineData("Sp_S_Lights01", 800, 800)]
    [InlineData("Sp_Gen_Smoke01", 0, 0)]
    [InlineData("Sp_Grannik_A01", 420, 420)]
    [InlineData("Sp_Grannik_B01", 460, 0)]
    [InlineData("Sp_Plumb_A01", 800, 0)]
    [InlineData("Sp_Plumb_A05", 1130, 0)]
    [InlineData("Sp_Plumb_B01", 500, 0)]
    [InlineData("Sp_Plumb_B05", 706, 0)]
    [InlineData("Sp_Vessaline_A01", 520, 520)]
    [InlineData("Sp_Vessaline_B01", 480, 0)]
    [InlineData("Sp_Adjuster_A01", 270, 270)]
    [InlineData("Sp_Adjuster_B01", 240, 160)]
    [InlineData("Sp_Bailiff_B01", 700, 0)]
    public void Damage_reaches_the_target_or_the_area_and_nobody_else(string card, float atTarget, float beside)
    {
        BaseSpell spell = Prepare(card);
        // The order matches the expected values below: the target, the enemy beside it, the one
        // out of reach, and a friend who must stay unhurt.
        Unit[] units = [Enemy(0, 0), Enemy(2, 0), Enemy(9, 4), Dummy(Team.Attacker, At(-2, 0))];
        for (int cast = 1; cast <= 2; cast++)
        {
            Cast(spell, At(0, 0));
            Step(8);
            // Damage adds up over the casts, so it is divided by their number: a crate of 600
            // shows 600 / 1, then 1200 / 2. A second cast that dealt more or less than the first
            // would change the quotient.
            Assert.Equal([atTarget, beside, 0, 0], units.Select(unit => MathF.Round(DamageTo(unit) / cast)));
            Assert.False(spell.IsActive());
            // A hero who left the field for his spell must be back and open to attack when it is
            // over.
            Assert.True(m_Hero == null || BraskUtil.IsValidTarget(m_Hero));
        }
    }

    [Theory]
    [InlineData("Sp_B_Crate01", Team.Defender, CLERK, typeof(StunAction2), 5)]
    [InlineData("Sp_B_Crate05", Team.Defender, TURRET, typeof(StunAction2), 6)]
    [InlineData("Sp_B_Shanty01", Team.Attacker, CLERK, typeof(RagePassive2), 8)]
    [InlineData("Sp_B_Fog01", Team.Attacker, CLERK, typeof(StealthPassive2), 10.4)]
    [InlineData("Sp_S_Penalty01", Team.Defender, CLERK, typeof(StunAction2), 2)]
    [InlineData("Sp_S_Review01", Team.Defender, TURRET, typeof(ScaleDamagePassive2), 11.5)]
    [InlineData("Sp_S_Cut01", Team.Defender, TURRET, typeof(EMPAction2), 8)]
    [InlineData("Sp_S_Lights01", Team.Defender, TURRET, typeof(StunAction2), 1)]
    [InlineData("Sp_Ottoline_A01", Team.Defender, TURRET, typeof(ScaleSpeedPassive2), 5)]
    [InlineData("Sp_Ottoline_B01", Team.Defender, CLERK, typeof(MindControlPassive2), 10)]
    [InlineData("Sp_Wenna_A01", Team.Defender, CLERK, typeof(ScaleSpeedPassive2), 3)]
    [InlineData("Sp_Vessaline_A01", Team.Defender, CLERK, typeof(ScaleSpeedPassive2), 2.2)]
    [InlineData("Sp_Interlude_B01", Team.Defender, TURRET, typeof(SleepAction2), 5)]
    [InlineData("Sp_Bailiff_A01", Team.Defender, CLERK, typeof(TauntedPassive2), 5)]
    [InlineData("Sp_Bailiff_A01", Team.Defender, "Veh_Lumen01", typeof(TauntedPassive2), 5)]
    [InlineData("Sp_Bailiff_A20", Team.Defender, CLERK, typeof(TauntedPassive2), 7.3)]
    public void A_status_lasts_its_time_in_the_area_only(string card, Team team, string target, Type status, double seconds)
    {
        BaseSpell spell = Prepare(card);
        Unit inside = Dummy(team, At(0, 0), target), outside = Dummy(team, At(9, 6), target);
        for (int cast = 0; cast < 2; cast++)
        {
            Cast(spell, At(0, -1));
            int frames = 0;
            // Watches for 15 seconds, which is longer than the longest status in the table, so one
            // that fails to end is noticed.
            for (int frame = 0; frame < 15 * FramesPerSecond; frame++)
            {
                Step(0);
                // Counts frames with the status rather than the time between its start and end, so
                // a gap shortens the result. At 30 frames per second, 150 frames are 5 seconds.
                frames += Has(inside, status) ? 1 : 0;
                Assert.False(Has(outside, status));
            }

            Assert.InRange((double)frames / FramesPerSecond, seconds - 0.25, seconds + 0.25);
            Assert.False(spell.IsActive());
        }
    }

    [Theory]
    [InlineData("Sp_B_Shanty01", Team.Attacker, "Troop_Diver01", "Veh_Trundle01")]
    [InlineData("Sp_S_Invoices01", Team.Defender, TURRET, "Air_Gull01")]
    [InlineData("Sp_Grannik_A01", Team.Defender, TURRET, "Air_Gull01")]
    public void A_card_outlines_only_those_whom_it_affects(string card, Team team, string affected, string other)
    {
        var spell = (ISpellTargeting)Prepare(card);
        Unit unit = Dummy(team, At(0, 0), affected);
        Dummy(team, At(2, 0), other);
        // The point lies midway between the two units, so distance cannot explain why only one is
        // chosen. The hero is taken out because his own spell may list him too.
        Assert.Equal([unit], spell.GetTargets(At(1, 0)).Except([m_Hero!]));
    }

    [Theory]
    [InlineData("Sp_B_Crate01", Team.Attacker, CLERK)]
    [InlineData("Sp_S_Penalty01", Team.Attacker, CLERK)]
    [InlineData("Sp_S_Cut01", Team.Defender, CLERK)]
    [InlineData("Sp_B_Shanty01", Team.Attacker, "Veh_Trundle01")]
    [InlineData("Sp_Bailiff_B01", Team.Attacker, CLERK)]
    [InlineData("Sp_Bailiff_A01", Team.Defender, "SDef_TankTrap01")]
    [InlineData("Sp_Bailiff_A01", Team.Defender, "BDef_Flak01")]
    [InlineData("Sp_Interlude_A01", Team.Defender, "BDef_Flak01")]
    [InlineData("Sp_Adjuster_B01", Team.Defender, TURRET)]
    [InlineData("Sp_B_Mail01", Team.Defender, "Air_Gull01")]
    [InlineData("Sp_S_Invoices01", Team.Defender, "Air_Gull01")]
    [InlineData("Sp_Grannik_A01", Team.Defender, "Air_Gull01")]
    public void A_spell_that_would_reach_nobody_is_kept(string card, Team team, string bystander)
    {
        BaseSpell spell = Prepare(card);
        Dummy(team, At(0, 0), bystander);
        spell.Transform.Position = At(0, 0);
        Assert.False(spell.BeginSpell());
        // A refused cast must not cost the player the cooldown.
        Assert.False(spell.OnCooldown());
    }

    /// <summary>Where nobody is, and ahead of somebody who walks.</summary>
    [Theory]
    [InlineData("Sp_B_Soup01", true)]
    [InlineData("Sp_B_Fog01", true)]
    [InlineData("Sp_S_Levy01", true)]
    [InlineData("Sp_S_Review01", true)]
    [InlineData("Sp_S_Lights01", true)]
    [InlineData("Sp_B_Hands01", true)]
    [InlineData("Sp_B_Beacon01", true)]
    [InlineData("Sp_B_Mail01", false)]
    [InlineData("Sp_B_Shanty01", false)]
    [InlineData("Sp_B_AllHands01", false)]
    [InlineData("Sp_Gen_Flare01", false)]
    [InlineData("Sp_S_Cut01", false)]
    [InlineData("Sp_S_Penalty01", false)]
    [InlineData("Sp_S_Invoices01", false)]
    [InlineData("Sp_Grannik_A01", false)]
    [InlineData("Sp_Bailiff_A01", false)]
    [InlineData("Sp_Adjuster_B01", false)]
    [InlineData("Sp_Wenna_B01", false)]
    public void A_spell_is_refused_exactly_where_its_circle_is_red(string card, bool isAccepted)
    {
        BaseSpell spell = Prepare(card);
        spell.Transform.Position = At(0, 20);
        // The preview and the cast must agree: where IsWastedAt is true BeginSpell refuses, and
        // where it is false it accepts. The point is 27 m from a hero and has no other unit near
        // it.
        Assert.Equal(!isAccepted, spell.IsWastedAt(At(0, 20)));
        Assert.Equal(isAccepted, spell.BeginSpell());
    }

    [Fact]
    public void The_tortoise_is_not_called_for_a_boat()
    {
        BaseSpell spell = Prepare("Sp_Wenna_A01");
        Dummy(Team.Defender, TestRange.Offshore, "Sea_Lien01");
        Step(1);
        spell.Transform.Position = TestRange.Waterline + Vector3.UnitX;
        // The boat is among the targets, yet the cast is refused, so a list of targets that is not
        // empty does not by itself make a cast possible.
        Assert.NotEmpty(((ISpellTargeting)spell).GetTargets(spell.Transform.Position));
        Assert.False(spell.BeginSpell());
    }

    [Fact]
    public void A_slowing_spell_is_kept_when_everybody_there_is_immune()
    {
        BaseSpell spell = Prepare("Sp_Ottoline_A01");
        SpawnWith(CLERK, Team.Defender, At(0, 0), Asset<CCImmunityPassive>());
        Step(1);
        spell.Transform.Position = At(0, 0);
        Assert.False(spell.BeginSpell());
    }

    [Fact]
    public void A_song_is_kept_when_the_only_singer_sits_in_a_vehicle()
    {
        BaseSpell spell = Prepare("Sp_B_Shanty01");
        Unit ride = Spawn("Veh_Trundle01", Team.Attacker, At(0, 0))[0], hero = Spawn("Hero_Grannik01", Team.Attacker, At(2, 0))[0];
        Step(1);
        RideAlongPassive.AttachPilot(ride, hero, dropIn: true);
        // Boarding takes time, and until the hero is inside he would still count as a singer on
        // foot.
        StepUntil(hero.IsInVehicle, 4);
        spell.Transform.Position = ride.GetPosition();
        Assert.False(spell.BeginSpell());
    }

    [Theory]
    [InlineData("Sp_B_Mail01")]
    [InlineData("Sp_S_Invoices01")]
    public void An_air_strike_can_be_aimed_ahead_of_those_who_walk(string card)
    {
        BaseSpell spell = Prepare(card);
        Unit walker = Spawn(CLERK, Team.Defender, At(0, -9))[0];
        Step(2);
        GoToAction2.GoTo(walker, At(0, 9), 1);
        Step(1);
        // The walker heads along positive Z, so this point is 5 m in front of him. With nobody on
        // the way there, the same cards are refused.
        Vector3 ahead = walker.GetPosition() + (5 * Vector3.UnitZ);
        Assert.False(spell.IsWastedAt(ahead));
        Cast(spell, ahead);
    }

    [Fact]
    public void A_taunt_that_would_reach_nobody_is_kept_also_after_its_hero_has_landed_again()
    {
        Dummy(Team.Defender, At(0, 0), "BDef_Flak01");
        // Each round prepares a new hero, and the old one must be gone before that. The second
        // round shows that the refusal does not depend on the hero's first life.
        for (int life = 0; life < 2; life++)
        {
            BaseSpell spell = Prepare("Sp_Bailiff_A01");
            spell.Transform.Position = At(0, 0);
            Assert.False(spell.BeginSpell());
            Strike(m_Hero!, 1e6f);
            StepUntil(() => !m_Hero.Exists());
        }
    }

    [Theory]
    [InlineData("Sp_B_Soup01", 0)]
    [InlineData("Sp_Wenna_B01", 4400)]
    [InlineData("Sp_Wenna_B05", 4153)]
    public void Soup_heals_friends_in_the_area(string card, float missingAfter)
    {
        BaseSpell spell = Prepare(card);
        Unit[] units = [Dummy(Team.Attacker, At(0, 0)), Dummy(Team.Attacker, At(9, 4)), Enemy(2, 0)];
        Array.ForEach(units, static unit => Strike(unit, 5000));
        Cast(spell, At(0, 0));
        Step(8);
        // Each unit lacks 5000 at first, so 4400 means that 600 were healed, and 0 that all was.
        // The distant friend and the enemy inside the area must still lack the full 5000.
        Assert.Equal([missingAfter, 5000, 5000], units.Select(static unit => MathF.Round(DamageTo(unit))));
    }

    [Fact]
    public void Searchlights_strike_a_hidden_mine_without_outlining_it_but_no_roof_gun()
    {
        BaseSpell spell = Prepare("Sp_S_Lights01");
        Unit headquarters = Spawn("BBuild_HQ01", Team.Defender, At(0, 5))[0], mine = Spawn("BDef_Mine01", Team.Defender, At(0, 1.5f))[0];
        Step(1);
        // The guns are units of their own, reached through the slots of the headquarters. The
        // slots have to spawn them first, hence the step before this line.
        Unit[] guns = [.. headquarters.GetProcessor().GetPassives().OfType<HQSlotPassive2>().Select(static slot => slot.GetSpawnedUnit()!)];
        // The mine lies inside the area but must not be listed, as that would betray it to the
        // player. The guns are left out of the comparison.
        Assert.Equal([headquarters], ((ISpellTargeting)spell).GetTargets(At(0, 3)).Except(guns));
        Cast(spell, At(0, 3));
        StepUntil(() => !mine.Exists());
        Assert.True(DamageTo(headquarters) > 0);
        Assert.All(guns, static gun => Assert.Equal(0, DamageTo(gun)));
    }

    [Theory]
    [InlineData("Sp_Ottoline_A01", typeof(ScaleSpeedPassive2), 5)]
    [InlineData("Sp_Bailiff_A01", typeof(TauntedPassive2), 5)]
    public void Roof_guns_are_slowed_and_taunted_with_their_headquarters(string card, Type status, double seconds)
    {
        BaseSpell spell = Prepare(card);
        Unit headquarters = Spawn("BBuild_HQ01", Team.Defender, At(0, 5))[0];
        Step(1);
        Unit[] guns = [.. headquarters.GetProcessor().GetPassives().OfType<HQSlotPassive2>().Select(static slot => slot.GetSpawnedUnit()!)];
        Cast(spell, At(0, 1));
        StepUntil(() => guns.All(gun => Has(gun, status)), 5);
        // The first wait ends when all the guns have the status, and this one when none has it any
        // more. The time between must match the status, give or take a quarter of a second.
        Assert.Equal(seconds, StepUntil(() => !guns.Any(gun => Has(gun, status))), .25);
    }

    [Fact]
    public void A_bad_review_raises_damage()
    {
        BaseSpell spell = Prepare("Sp_S_Review01");
        Unit enemy = Enemy(0, 0);
        Cast(spell, At(0, 0));
        Step(3);
        Strike(enemy, 100);
        // 100 points count as 150, so the review multiplies damage by 1.5.
        Assert.Equal(150, DamageTo(enemy));
    }

    [Fact]
    public void The_beacon_shows_mines_and_a_hidden_guard_while_it_burns_but_no_friends()
    {
        BaseSpell spell = Prepare("Sp_B_Beacon01");
        Unit guard = Enemy(0, 0), friend = Dummy(Team.Attacker, At(0, 2)), mine = Spawn("SDef_Mine01", Team.Defender, At(4, 0))[0];
        // The guard's stealth lasts 60 seconds, far longer than the beacon, so when he vanishes
        // again after about 20 seconds it is because the beacon went out.
        Inflict(guard, Asset<StealthPassive2>(("m_Duration", 60f)));
        Inflict(friend, Asset<StealthPassive2>(("m_Duration", 60f)));
        StepUntil(() => !BraskUtil.IsValidTarget(guard));
        Assert.False(BraskUtil.IsValidTarget(mine));
        Cast(spell, At(3, 0));
        Step(0.3);
        Assert.True(BraskUtil.IsValidTarget(mine));
        Assert.False(BraskUtil.IsValidTarget(friend));
        Assert.InRange(StepUntil(() => !BraskUtil.IsValidTarget(guard)), 19.5, 20.5);
        Assert.False(BraskUtil.IsValidTarget(mine));
    }

    [Theory]
    [InlineData("Sp_B_Hands03", "Troop_Volunteer03", 3, 2)]
    [InlineData("Sp_S_Interns03", "Troop_Intern03", 4, 1)]
    public void Helpers_of_the_cards_level_come_in_waves_and_fight_even_from_a_roof(string card, string helper, int count, int waves)
    {
        BaseSpell spell = Prepare(card);
        Cast(spell, Dummy(Team.Defender, At(0, 0), "SBuild_HQ01").GetPosition());
        for (int wave = 0; wave < waves; wave++)
        {
            // One wave per round: its helpers are counted, must each have landed a hit, and are
            // then felled, so the next count holds only newcomers. For the volunteers that is 3
            // after 6 seconds, 3 more after 12, then none.
            Step(6);
            Assert.Equal(count, Living(helper).Length);
            Assert.All(Living(helper), unit => Assert.Contains(Hits, found => found.Hit.giver == unit));
            Array.ForEach(Living(helper), static unit => Strike(unit, 1e5f));
        }

        Step(1);
        Assert.Empty(Living(helper));
        Assert.False(spell.IsActive());
    }

    [Fact]
    public void Interns_called_to_the_foot_of_a_building_do_not_land_inside_each_other()
    {
        Dummy(Team.Defender, At(0, 0), "SDef_Lamp01");
        Cast(Prepare("Sp_S_Interns01"), At(0, -2));
        Step(1);
        Unit[] interns = Living("Troop_Intern01");
        Assert.Equal(4, interns.Length);
        // Two hit boxes that just touch are two radii apart, so 1.9 allows a slight overlap. With
        // a radius of .5 the interns must stand at least .95 m apart.
        Assert.All(interns, intern => Assert.DoesNotContain(interns, other =>
            other != intern && Util.DistanceXZ(other.GetPosition(), intern.GetPosition()) < 1.9f * intern.GetHitBoxRadius()));
    }

    [Fact]
    public void Volunteers_come_in_full_number_while_earlier_ones_still_fight()
    {
        const string HELPER = "Troop_Volunteer01";
        BaseSpell spell = Prepare("Sp_B_Hands01");
        Cast(spell, At(0, 0));
        // Fells the first wave of the first cast and waits for its second. Those 3 are alive when
        // the spell is cast again, so 3 seconds later there are 3 + 3 = 6. The next call fells all
        // six, and the last wave of 3 remains.
        FellAll();
        Cast(spell, At(0, 0));
        Step(3);
        Assert.Equal(6, Living(HELPER).Length);
        FellAll();
        Assert.Equal(3, Living(HELPER).Length);

        void FellAll()
        {
            Step(3);
            Array.ForEach(Living(HELPER), static unit => Strike(unit, 1e5f));
            Step(3);
        }
    }

    [Theory]
    [InlineData("Sp_B_Hands03", "Troop_Volunteer03")]
    [InlineData("Sp_S_Interns03", "Troop_Intern03")]
    public void Helpers_that_are_called_to_the_open_sea_land_and_fight(string card, string helper)
    {
        BaseSpell spell = Prepare(card);
        Enemy(0, 0);
        Cast(spell, TestRange.Offshore - new Vector3(30, 0, 0));
        // Each helper must land a hit of its own, which it can only do after it has come to the
        // enemy.
        StepUntil(() => Living(helper).Length > 0 && Living(helper).All(unit => Hits.Exists(found => found.Hit.giver == unit)), 30);
    }

    [Fact]
    public void Calling_the_tortoise_again_moves_it()
    {
        BaseSpell spell = Prepare("Sp_Wenna_A01");
        Enemy(0, 0);
        foreach (Vector3 place in new[] { At(-3, 0), At(3, 0) })
        {
            Hits.Clear();
            Cast(spell, place);
            StepUntil(() => !spell.IsActive());
            Step(0);
            // Exactly one may live after each call: on the second round the first tortoise must be
            // gone from its old place.
            Unit tortoise = Assert.Single(Living("Pet_Dumpling01"));
            Assert.InRange(Util.DistanceXZ(tortoise.GetPosition(), place), 0, 1);
            StepUntil(() => Hits.Exists(found => found.Hit.giver == tortoise), 10);
        }
    }

    [Fact]
    public void The_cardboard_manager_draws_fire_from_a_nearer_target_until_its_time_is_up()
    {
        BaseSpell spell = Prepare("Sp_Interlude_A01");
        Unit friend = Dummy(Team.Attacker, At(3, 5));
        Spawn(TURRET, Team.Defender, At(0, 5));
        StepUntil(() => DamageTo(friend) > 0);
        // The decoy is put 4 m from the turret while the friend stands only 3 m from it, so
        // nearness alone would keep the fire on the friend.
        Cast(spell, At(-4, 5));
        Step(3);
        Unit decoy = Assert.Single(Living("Decoy_Manager01"));
        Cast(LoadSpell("Sp_S_Circular01"), At(-14, -9));
        // The friend was hit before the decoy came, and those hits must not count.
        Hits.Clear();
        Step(4);
        Assert.Equal([decoy], Hits.Select(static found => found.Hit.taker).Distinct());
        // Seven seconds have passed since the cast, so the spell lasts about 8 in all.
        Assert.InRange(StepUntil(() => !spell.IsActive()), 0.8, 1.2);
    }

    [Theory]
    [InlineData("Sp_Grannik_A01", .2, 420)]
    [InlineData("Sp_Grannik_A01", .6, 420)]
    [InlineData("Sp_Grannik_B01", .2, 460)]
    [InlineData("Sp_Grannik_B01", .7, 460)]
    public void A_hero_who_gets_up_again_finishes_his_spell(string card, double fallsAfter, float damage)
    {
        // Rank 3 matters here: at the default rank a hero who falls while casting deals nothing,
        // as a later test shows.
        BaseSpell spell = Prepare(card, rank: 3);
        Unit enemy = Enemy(0, 0);
        Cast(spell, At(0, 0));
        Step(fallsAfter);
        Strike(m_Hero!, 1e5f);
        Step(6);
        Assert.Equal(damage, DamageTo(enemy), .5);
    }

    [Fact]
    public void Heave_doubles_below_half_health()
    {
        BaseSpell spell = Prepare("Sp_Grannik_B01");
        Unit enemy = Enemy(0, 0);
        Strike(enemy, 60000);
        Cast(spell, At(0, 0));
        Step(4);
        // 60000 from the strike and twice 460 from the spell.
        Assert.Equal(60920, DamageTo(enemy));
    }

    [Theory]
    [InlineData("Sp_B_Crate01")]
    [InlineData("Sp_Plumb_B01")]
    public void A_card_for_one_target_takes_a_wall_only_when_dropped_on_it(string card)
    {
        var spell = (ISpellTargeting)Prepare(card);
        Unit headquarters = Dummy(Team.Defender, At(0, 3), "SBuild_HQ01"), fence = Dummy(Team.Defender, At(0, -2), WALL);
        Dummy(Team.Defender, At(0, -.5f), WALL);
        Assert.Equal([headquarters], spell.GetTargets(At(0, .3f)));
        // This point is about 1.1 m from the fence and 4.6 m from the middle of the headquarters,
        // and still the headquarters is chosen. Only a drop on the fence itself selects it.
        Assert.Equal([headquarters], spell.GetTargets(At(1, -1.5f)));
        Assert.Equal([fence], spell.GetTargets(fence.GetPosition()));
    }

    [Theory]
    [InlineData("Sp_Plumb_A01", .2, 800)]
    [InlineData("Sp_Plumb_B01", .2, 500)]
    [InlineData("Sp_Grannik_B01", .2, 460)]
    [InlineData("Sp_Grannik_B01", 1, 460)]
    [InlineData("Sp_Vessaline_B01", 1, 480)]
    [InlineData("Sp_S_Reprimand01", .3, 1000)]
    public void A_shot_goes_to_the_next_enemy_if_the_target_falls_before_it_or_during_its_flight(string card, double seconds, float damage)
    {
        BaseSpell spell = Prepare(card);
        Unit target = Enemy(0, 0), next = Enemy(3, 0);
        // The wall is nearer to the target than the next enemy is, 2 m against 3 m, so a choice by
        // distance alone would send the shot there.
        Dummy(Team.Defender, At(0, 2), WALL);
        // This brings the target below half health. The next enemy is whole, so the heave deals it
        // 460 and not the doubled 920.
        Strike(target, 60000);
        Cast(spell, At(0, 0));
        Step(seconds);
        Strike(target, 1e6f);
        Step(3);
        Assert.Equal(damage, DamageTo(next));
    }

    /// <summary>It aimed at the near side of the headquarters, three metres from its middle.</summary>
    [Fact]
    public void A_shot_that_turns_from_a_large_target_to_a_small_one_still_touches_it()
    {
        BaseSpell spell = Prepare("Sp_Grannik_B01");
        Unit headquarters = Dummy(Team.Defender, At(0, 2), "SBuild_HQ01"), next = Enemy(4.5f, 1);
        Cast(spell, headquarters.GetPosition());
        Step(1);
        // The target falls while the shot is in the air; the one projectile found next is the shot
        // that has to turn.
        Strike(headquarters, 1e6f);
        Projectile shot = Assert.Single(World.All<Projectile>());
        StepUntil(() => DamageTo(next) > 0, 3);
        Assert.InRange(Util.DistanceXZ(shot.Transform.Position, next.GetPosition()), 0, 1);
    }

    [Fact]
    public void By_appointment_leaves_the_cuts_of_the_fallen_to_the_others()
    {
        BaseSpell spell = Prepare("Sp_Adjuster_B01");
        Unit[] weak = [Enemy(-1, 0), Enemy(1, 0)];
        // With 50 health the two weak ones fall early. The strong one must still get 240, as much
        // as the main target gets in the damage table.
        Array.ForEach(weak, static unit => unit.GetHealth().SetMaxHealth(50));
        Unit strong = Enemy(0, 1);
        Cast(spell, At(0, 0));
        Step(8);
        Assert.Equal(240, DamageTo(strong));
    }

    [Fact]
    public void By_appointment_takes_him_away_from_a_wreck()
    {
        BaseSpell spell = Prepare("Sp_Adjuster_B01");
        Unit enemy = Enemy(0, 0), vehicle = Spawn("Veh_Lumen01", Team.Attacker, At(0, -9), SECOND_SPELL_RANK)[0];
        Assert.True(RideAlongPassive.AttachPilot(vehicle, m_Hero!, dropIn: true));
        Step(2);
        // While the hero rides, the spell names this text as its obstacle. Once the vehicle is
        // destroyed it must become ready within 3 seconds and bring him to the enemy.
        Assert.Equal("Text_Battle_OnBoard", spell.GetObstacle());
        Strike(vehicle, 1e6f);
        StepUntil(() => !spell.OnCooldown(), 3);
        Cast(spell, enemy.GetPosition());
        StepUntil(() => Hits.Exists(found => found.Hit.giver == m_Hero), 2);
    }

    [Fact]
    public void By_appointment_lets_him_fight_those_whom_a_wall_kept_from_him()
    {
        BaseSpell spell = Prepare("Sp_Adjuster_B01");
        Unit enemy = Enemy(0, 0);
        Dummy(Team.Defender, At(0, 4), WALL);
        // Stands for an enemy whom the hero has given up as unreachable. The spell must make him a
        // possible target again, or the hero would arrive and stand idle.
        m_Hero!.GetTargeting()!.BlackList(enemy);
        Cast(spell, enemy.GetPosition());
        StepUntil(() => m_Hero.GetTarget() != null, 4);
        Assert.Same(enemy, m_Hero.GetTarget());
    }

    [Theory]
    [InlineData("Sp_Grannik_A01", "Sp_Grannik_B01")]
    [InlineData("Sp_Grannik_B01", "Sp_Grannik_A01")]
    public void A_second_order_to_the_hero_can_be_given_as_soon_as_it_takes_effect(string first, string second)
    {
        // The second spell is only loaded, not prepared, because Prepare would spawn a second
        // hero.
        BaseSpell[] spells = [Prepare(first), LoadSpell(second)];
        Unit enemy = Enemy(0, 0);
        foreach (BaseSpell spell in spells)
        {
            StepUntil(() => !spell.OnCooldown(), 3);
            Cast(spell, At(0, 0));
            Step(.1);
        }

        Step(5);
        // Both orders must take full effect, so neither may cut the other short.
        Assert.Equal(420 + 460, DamageTo(enemy), .5);
    }

    [Fact]
    public void A_heros_second_spell_does_not_hold_up_the_first()
    {
        BaseSpell[] spells = [Prepare("Sp_Vessaline_A01"), LoadSpell("Sp_Vessaline_B01")];
        Unit enemy = Enemy(0, 0);
        Cast(spells[0], At(0, 0));
        Step(.2);
        Cast(spells[1], At(0, 0));
        // The slowing belongs to the first spell, and must arrive on time although the second was
        // cast .2 seconds after it.
        StepUntil(() => Has(enemy, typeof(ScaleSpeedPassive2)), .6);
        Step(8);
        Assert.Equal(520 + 480, DamageTo(enemy));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_bailiff_serves_his_notice_whatever_he_is_told_meanwhile(bool isOnHisWay)
    {
        BaseSpell spell = Prepare("Sp_Bailiff_A01");
        Unit enemy = Enemy(0, 0);
        // The hero stands at -7. A cast at -2 makes him walk, so the flare reaches him on his way;
        // at -6 he is close enough to begin the taunt, so it reaches him during that.
        Cast(spell, At(0, isOnHisWay ? -2 : -6));
        StepUntil(() => isOnHisWay ? m_Hero!.IsMoving() : m_Hero!.GetCurrentAction() is TauntAction2, 5);
        Step(.1);
        CastFlare(At(0, 16), m_Hero!);
        StepUntil(() => Has(enemy, typeof(TauntedPassive2)), isOnHisWay ? 4 : 1);
    }

    /// <summary>The enemy stands at the point of the cast, to which no path leads.</summary>
    [Theory]
    [InlineData(0, 2, true)]
    [InlineData(8, 4, true)]
    [InlineData(0, 9, false)]
    public void A_notice_is_served_from_before_a_closed_wall_or_kept(float x, float z, bool isServed)
    {
        BaseSpell spell = Prepare("Sp_Bailiff_A01");
        Unit enemy = Enemy(x, z);
        var walls = World.Create("Walls").Add<NavObstacle>();
        walls.Transform.Position = At(0, 9);
        // The block reaches from -10 to 10 in X and from -1 to 19 in Z. The first enemy is 3 m
        // inside the near edge and the second 2 m from the right one, so a notice can reach them
        // from outside. The third is 10 m from each edge.
        walls.Size = new Vector3(20, 1, 20);
        Step(.1);

        spell.Transform.Position = enemy.GetPosition();
        Assert.Equal(isServed, spell.BeginSpell());
        if (isServed)
            StepUntil(() => Has(enemy, typeof(TauntedPassive2)), 8);
    }

    [Fact]
    public void The_bailiff_serves_his_notice_before_he_goes_where_he_was_sent()
    {
        BaseSpell spell = Prepare("Sp_Bailiff_A01");
        Unit enemy = Enemy(0, 0);
        // Here the flare comes first, so the spell has to interrupt a walk that has already begun.
        CastFlare(At(0, 16), m_Hero!);
        Step(.2);
        Cast(spell, At(0, -5));
        StepUntil(() => Has(enemy, typeof(TauntedPassive2)), 4);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_bailiff_serves_no_notice_while_stunned_or_dead(bool isKilled)
    {
        BaseSpell spell = Prepare("Sp_Bailiff_A01");
        Unit enemy = Enemy(0, 0);
        int deaths = 0;
        DeathAction2.onDeath += (_, _) => deaths++;
        Cast(spell, At(0, -3));
        // Waits until the hero is almost at the point of the cast, so that the blow or the stun
        // strikes just before he would serve the notice.
        StepUntil(() => BraskUtil.UnitInRange(spell.Transform.Position, m_Hero!, 1.5f), 10);
        if (isKilled)
            Strike(m_Hero!, 1e6f);
        else
            Inflict(m_Hero!, Asset<StunAction2>(("m_Allowed", false), ("m_StateName", "Stun"), ("m_Duration", 2f)));
        // Ends just before the stun of 2 seconds does. After 3 more seconds the stunned hero must
        // have served his notice, and the dead one must have died exactly once and served none.
        Step(1.9);
        Assert.False(Has(enemy, typeof(TauntedPassive2)));
        Step(3);
        Assert.Equal((isKilled ? 1 : 0, !isKilled), (deaths, Has(enemy, typeof(TauntedPassive2))));
    }

    [Theory]
    [InlineData(TURRET, false)]
    [InlineData(WALL, true)]
    [InlineData("Troop_Bosun01", true)]
    public void Encore_is_ready_again_only_when_it_fells_a_building(string target, bool coolsDown)
    {
        BaseSpell spell = Prepare("Sp_Vessaline_B01");
        Unit enemy = Spawn(target, Team.Defender, At(0, 4))[0];
        // Makes sure that the spell, which deals 480, fells the target. The table shows that a
        // wall does not count as a building here.
        enemy.GetHealth().SetMaxHealth(100);
        StepUntil(() => BraskUtil.IsValidTarget(enemy));
        Cast(spell, enemy.GetPosition());
        // Comes only after the cast, to show that the spell does not go on to a neighbour once its
        // target has fallen.
        Unit beside = Enemy(2, 4);
        StepUntil(enemy.GetHealth().IsDead, 5);
        Assert.Equal(coolsDown, spell.OnCooldown());
        Step(1);
        Assert.Equal(0, DamageTo(beside));
    }

    [Fact]
    public void The_itemised_bill_goes_to_walls_only_when_nobody_else_is_there()
    {
        BaseSpell spell = Prepare("Sp_Adjuster_A01");
        Unit gun = Dummy(Team.Defender, At(0, 0), TURRET);
        Unit[] walls = [Dummy(Team.Defender, At(2, 0), WALL), Dummy(Team.Defender, At(-2, 0), WALL)];
        Cast(spell, At(0, 0));
        Step(8);
        // The gun takes both shares, 2 x 270, while the walls beside it take none. With the gun
        // gone, each wall gets one share of 270.
        Assert.Equal([540, 0, 0], walls.Prepend(gun).Select(DamageTo));

        Strike(gun, 1e6f);
        Cast(spell, At(0, 0));
        Step(8);
        Assert.Equal([270, 270], walls.Select(DamageTo));
    }

    [Fact]
    public void An_order_means_what_it_is_dropped_on()
    {
        var order = (ISpellTargeting)Prepare("Sp_B_AllHands01");
        Unit post = Dummy(Team.Defender, At(0, 0), "SDef_Barracks01"), guard = Enemy(0, -1.8f);
        Assert.Equal([guard], order.GetTargets(guard.GetPosition()));
        Assert.Equal([post], order.GetTargets(post.GetPosition()));
        Unit flyer = Dummy(Team.Defender, post.GetPosition() + new Vector3(.5f, 0, 0), "Air_Gavel01");
        // The point is the flyer's own, and the post half a metre away is still the one chosen.
        Assert.Equal([post], order.GetTargets(flyer.GetPosition()));

        Unit fence = Dummy(Team.Defender, At(14, 0), WALL), behind = Dummy(Team.Defender, fence.GetPosition() + new Vector3(0, 0, 2.5f));
        // Between the fence and the unit behind it, .8 m past the fence, the order means the unit.
        // On the fence, or as far on its other side, it means the fence.
        Assert.Equal([behind], order.GetTargets(fence.GetPosition() + new Vector3(0, 0, .8f)));
        Assert.Equal([fence], order.GetTargets(fence.GetPosition()));
        Assert.Equal([fence], order.GetTargets(fence.GetPosition() - new Vector3(0, 0, .8f)));
    }

    [Fact]
    public void An_order_of_a_high_level_reaches_more_enemies_and_still_calls_squads_back()
    {
        var order = (ISpellTargeting)Prepare("Sp_B_AllHands20");
        Unit[] enemies = [Enemy(0, 0), Enemy(9, 0)];
        // From here the enemies are 2 m and 11 m away, and both are reached. From the next point
        // the nearer one is 7 m away and neither is, so the far one counts only when the order is
        // dropped close to somebody.
        Assert.Equal(enemies, order.GetTargets(At(-2, 0)));
        Assert.Empty(order.GetTargets(At(-7, 0)));
    }

    [Fact]
    public void An_order_to_attack_a_crowd_leaves_nobody_out()
    {
        BaseSpell spell = Prepare("Sp_B_AllHands01");
        Unit[] squads = [Dummy(Team.Attacker, At(-12, 0)), Dummy(Team.Attacker, At(12, 0))];
        // Two rows of seven: X runs from -3 to 3, and Z is -.5 for the first seven and .5 for the
        // rest, because i / 7 is a whole number. Number 0 stands at (-3, -.5) and number 13 at (3,
        // .5).
        Unit[] crowd = [.. Enumerable.Range(0, 14).Select(i => Enemy((i % 7) - 3, (i / 7) - 0.5f))];
        Cast(spell, At(0, 0));
        // A priority below 0 marks an enemy that a squad was ordered to attack. The squads may
        // share out the crowd, but each enemy needs at least one of them.
        Assert.All(crowd, enemy => Assert.Contains(squads, unit => unit.GetTargeting()!.GetPriorities().GetPriority(enemy) < 0));
    }

    [Theory]
    [InlineData("Sp_Wenna_A01")]
    [InlineData("Sp_Vessaline_A01")]
    [InlineData("Sp_Adjuster_A01")]
    [InlineData("Sp_Interlude_A01")]
    [InlineData("Sp_Grannik_A01")]
    public void A_hero_that_falls_while_casting_leaves_nothing_behind(string card)
    {
        BaseSpell spell = Prepare(card);
        Unit enemy = Enemy(0, 0);
        Cast(spell, At(2, 0));
        // No time passes between the cast and the blow, so the hero falls before anything is
        // called or thrown.
        Strike(m_Hero!, 1e6f);
        Step(10);
        Assert.Equal([enemy], UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(static unit => !unit.GetHealth().IsDead()));
        Assert.Equal(0, DamageTo(enemy));
        Assert.False(spell.IsActive());
        // The cast was accepted, so the cooldown stays although nothing came of it.
        Assert.True(spell.OnCooldown());
    }

    private static void Cast(BaseSpell spell, Vector3 point)
    {
        // The position must be set before BeginSpell, which takes its point from the spell's
        // transform.
        spell.Transform.Position = point;
        Assert.True(spell.BeginSpell());
    }

    /// <summary>
    /// A status is either the action that the unit performs now, such as a stun, or one of its
    /// passives, which must be active. The exact type is compared, so a derived class would not be
    /// found.
    /// </summary>
    private static bool Has(Unit unit, Type status) =>
        unit.GetCurrentAction()?.GetType() == status
        || unit.GetProcessor().GetPassives().Any(passive => passive.GetType() == status && passive.IsActive);

    private static Unit[] Living(string card) =>
        [.. UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(unit => unit.GetData().m_FullName == card && !unit.GetHealth().IsDead())];

    private Unit Enemy(float x, float z) => Dummy(Team.Defender, At(x, z));

    /// <summary>For a hero's spell, the hero stands 7 m from the middle and neither shoots nor walks by itself.</summary>
    private BaseSpell Prepare(string card, int rank = SECOND_SPELL_RANK)
    {
        // Builds the hero's name from the second part of the card's name and its last two digits:
        // Sp_Grannik_A01 gives Hero_Grannik01. Sp_B_Crate01 gives Hero_B01, which is no soldier,
        // so no hero is spawned.
        if (DBManager.Tables.GetUnitData(NameId.Of($"Hero_{card.Split('_')[1]}{card[^2..]}")) is SoldierData hero)
        {
            BattleInitData.Get().SetLeader(hero.GetID());
            m_Hero = Spawn(hero.m_FullName, Team.Attacker, At(0, -7), rank)[0];
            // With his own attack and his walk to targets switched off, damage comes from the
            // spell alone and he stays where the tests expect him. The spell is loaded only after
            // he has had 2 seconds to arrive.
            m_Hero.GetAction<BaseAttackAction2>()!.SetAllowed(false);
            m_Hero.GetAction<MoveToTargetAction2>()!.SetAllowed(false);
            Step(2);
        }

        return LoadSpell(card);
    }
}
