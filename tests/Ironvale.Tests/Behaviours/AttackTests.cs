/*
 * Plays out single attacks in a small simulated battle and checks when damage lands, how much and
 * on whom. The tests place units, often with just the action assets under test, advance the clock
 * with Step or StepUntil, and read the result from Hits and DamageTo. A hit carries its damage as
 * a negative deltaHP, while DamageTo gives a positive sum over the whole test. StepUntil returns
 * the seconds it took, which the timing checks rely on.
 */
namespace Ironvale.Tests;

public sealed class AttackTests : RangeTest
{
    private const string DECKHAND = "Troop_Deckhand01", CLERK = "Troop_SkarnTrooper01", TURRET = "SDef_MGTurret01", HQ = "SBuild_HQ01";

    private static readonly (string, object) s_Animated = ("m_StateName", "Attack");

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Deckhands_fell_a_turret_as_fast_as_their_card_says_and_damage_lands_with_the_shot(int framesPerSecond)
    {
        FramesPerSecond = framesPerSecond;
        Unit turret = Spawn(TURRET, Team.Defender, At(0, 0))[0];
        // The turret must not shoot back, since the expected time below counts on the full squad.
        turret.GetAction<AttackAction2>()!.SetAllowed(false);
        Unit[] squad = Spawn(DECKHAND, Team.Attacker, At(0, -5));
        // Health divided by the squad's combined damage per second: 600 health against four units
        // of 10 each would take 15 seconds.
        float seconds = turret.GetHealth().GetMaxHealth() / (squad.Length * squad[0].GetData().m_DPS);

        StepUntil(static () => World.First<Projectile>() != null);
        Assert.Equal(0, DamageTo(turret));
        Projectile shot = World.First<Projectile>()!;
        // The shot is kept in a variable so that it can be asked, at the moment of the first
        // recorded hit, whether it has landed.
        double flight = StepUntil(() => Hits.Count > 0);
        Assert.True(shot.HasHit());

        // The clock starts when the first shot appears, so its flight counts towards the total.
        // The margin is needed because damage comes in separate hits, not as a steady stream.
        Assert.InRange(flight + StepUntil(turret.GetHealth().IsDead), seconds - 1.2, seconds + 1.2);
        StepUntil(() => !turret.Exists(), limit: 3);
    }

    [Fact]
    public void An_attack_restarted_in_its_wind_up_ignores_the_end_of_the_broken_run()
    {
        Unit target = SpawnWith(HQ, Team.Defender, At(0, 0));
        Unit shooter = SpawnWith(DECKHAND, Team.Attacker, At(0, -6), Asset<AttackAction2>(s_Animated));
        StepUntil(() => shooter.GetCurrentAction() != null);
        Step(0.1);
        // Breaks off the attack 0.1 seconds after it began, so that a second run starts while the
        // end of the first is still due.
        shooter.ResetAI(UnitProcess.Priority.Skill);
        Step(1.1);
        // Exactly two hits of 6 may land. An end event left over from the broken run would disturb
        // the second one and change that count.
        Assert.Equal([-6, -6], Hits.Select(landed => MathF.Round(landed.Hit.info.deltaHP, 3)));
        Assert.All(Hits, landed => Assert.Same(target, landed.Hit.taker));
    }

    [Theory]
    [InlineData("")]
    [InlineData("Attack")]
    public void Damage_per_second_is_the_cards_with_or_without_an_animation(string state)
    {
        Unit target = SpawnWith(HQ, Team.Defender, At(0, 0));
        SpawnWith(DECKHAND, Team.Attacker, At(0, -6), Asset<AttackAction2>(("m_StateName", state)));
        // A long run keeps the time before the first hit from weighing much on the average.
        Step(24);
        Assert.InRange(DamageTo(target) / 24, 9.3, 10.1);
    }

    [Fact]
    public void A_cone_and_a_capsule_deal_full_damage_to_all_inside_their_shape()
    {
        // The attacker will stand at z = -4 and face towards +Z, so the last of the four is 2.5
        // behind it and must stay unhurt.
        Unit ahead = Dummy(0, 0), farther = Dummy(0, 1.5f), beside = Dummy(1.9f, 2), behind = Dummy(0, -6.5f);
        Unit cone = SpawnWith(DECKHAND, Team.Attacker, At(0, -4), Asset<ConeAttackAction2>());
        cone.Transform.Position = At(0, -4);
        Step(1);
        Assert.Equal([12, 12, 12, 0], Damages(ahead, farther, beside, behind));

        // The first attacker has to go, or its cone would add to the damage of the capsule.
        World.Destroy(cone.Object);
        SpawnWith(DECKHAND, Team.Attacker, At(0, -4), Asset<CapsuleAttackAction2>());
        Step(1);
        // DamageTo keeps summing, so 24 is 12 from the cone and 12 from the capsule. The unit 1.9
        // to the side stays at 12: it was inside the cone but is outside the narrower capsule.
        Assert.Equal([24, 24, 12, 0], Damages(ahead, farther, beside, behind));
    }

    [Fact]
    public void A_capsule_hits_a_target_at_the_limit_of_its_range_whose_body_leans_back()
    {
        Unit target = Dummy(0, 0);
        Unit shooter = SpawnWith(DECKHAND, Team.Attacker, At(0, -4), Asset<CapsuleAttackAction2>());
        float reach = shooter.GetEngageDistance() + shooter.GetHitBoxRadius() + target.GetHitBoxRadius();
        // The range runs between the edges of the hit boxes, so both radii are added to get the
        // distance between centres.
        shooter.Transform.Position = target.GetPosition() - Vector3.UnitZ * (reach + .3f);
        // With the animator off, nothing poses the root back after it is shifted by 1, away from
        // the shooter.
        target.GetAnimator()!.Enabled = false;
        target.GetRootTransform().Position += Vector3.UnitZ;
        Step(1);
        Assert.Equal(12, DamageTo(target));
    }

    [Fact]
    public void A_beam_ticks_weakly_until_it_has_charged()
    {
        SpawnWith(HQ, Team.Defender, At(0, 0));
        Unit lumen = SpawnWith("Veh_Lumen01", Team.Attacker, At(0, -8), Asset<BeamAttackAction2>(s_Animated, ("m_ChargedStateName", "Charged")));
        StepUntil(() => Hits.Count == 6);
        float tick = lumen.GetData().m_DPS * BeamAttackAction2.HIT_INTERVAL;
        // Dividing by one tick at the card's rate gives plain factors: four ticks at half
        // strength, then 1.4 once charged.
        Assert.Equal([0.5f, 0.5f, 0.5f, 0.5f, 1.4f, 1.4f], Hits.Select(landed => MathF.Round(-landed.Hit.info.deltaHP / tick, 2)));
        Assert.Equal(NameId.Of("Charged"), lumen.GetAnimator()!.Current().Hash);
    }

    [Fact]
    public void A_skill_loads_the_special_attack_of_its_own_unit_only()
    {
        SpawnWith(HQ, Team.Defender, At(0, 0));
        var special = Asset<SpecialAttackAction2>(s_Animated, ("m_Allowed", false), ("m_Ammo", 2), ("m_DPS", 50f));
        var enabler = Asset<EnableSpecialAttackPassive2>(("m_Allowed", false), ("m_SpecialAttack", special));
        var skill = Asset<StartPassiveAction2>(("m_Passive", enabler), ("m_Cooldown", 5f));
        SpawnWith(DECKHAND, Team.Attacker, At(0, -6), special, enabler, skill, Asset<AttackAction2>(s_Animated));
        Step(6);
        // The two rounds of ammo account for four hits of 60, after which the ordinary attack
        // resumes with hits of 6.
        Assert.Equal([-60, -60, -60, -60, -6, -6], Hits.Take(6).Select(landed => MathF.Round(landed.Hit.info.deltaHP)));
        // The unit has fired its special attack, yet the asset it was made from must stay switched
        // off, or other units that use it would gain the attack too.
        Assert.False(special.IsAllowed);
        StepUntil(() => Hits[^1].Hit.info.deltaHP < -50, limit: 4);
    }

    [Fact]
    public void An_omni_slash_alternates_skips_a_vanished_target_and_returns()
    {
        Unit first = Dummy(2, 0), second = Dummy(-2, 0);
        Unit hero = SpawnWith(DECKHAND, Team.Attacker, At(0, -3), Asset<OmniSlashAction2>(("m_Allowed", false), ("m_Damage", 1f)));
        Assert.True(hero.GetAction<OmniSlashAction2>()!.Request());
        StepUntil(() => Hits.Count == 3);
        Assert.False(BraskUtil.IsValidTarget(hero));
        // Three hits of 1 in turn: first, second, first.
        Assert.Equal([2, 1], Damages(first, second));

        World.Destroy(second.Object);
        StepUntil(() => hero.GetCurrentAction() == null);
        // With the second target gone, the remaining three hits go to the first: 2 + 3 = 5.
        Assert.Equal([5], Damages(first));
        Assert.True(BraskUtil.IsValidTarget(hero) && Game.Core.Util.DistanceXZ(hero.GetPosition(), At(0, -3)) < 0.01f);
    }

    [Fact]
    public void A_whirlwind_spins_in_full_each_time_it_is_allowed()
    {
        Unit near = Dummy(2, 0), far = Dummy(15, 0);
        Unit spinner = SpawnWith(DECKHAND, Team.Attacker, At(0, 0), Asset<WhirlWindAction2>(
            s_Animated, ("m_Radius", 4f), ("m_ProjectilePrefab", Resources.Find<Template>("Shot_Rivet")!)));
        Step(3);
        spinner.GetAction<WhirlWindAction2>()!.SetAllowed(true);
        Step(3);
        // Two spins at 20 each make 40; a spin cut short would give less. The far unit stands at
        // 15, well outside the radius of 4.
        Assert.Equal([40, 0], Damages(near, far));
        Assert.True(BraskUtil.IsValidTarget(spinner));
    }

    [Fact]
    public void A_weapon_that_needs_setting_up_waits_for_it()
    {
        SpawnWith(HQ, Team.Defender, At(0, 0));
        SpawnWith(DECKHAND, Team.Attacker, At(0, -6), Asset<SetupAttackAction2>(), Asset<AttackAction2>(s_Animated, ("m_Allowed", false)));
        // The attack starts out disallowed, so a hit can come only after the setup action has
        // enabled it.
        Assert.InRange(StepUntil(() => Hits.Count > 0), 3, 3.5);
    }

    /// <summary>
    /// The corner (-8, 8) is about 11.3 away from the headquarters and covered, while (0, 10.5) is
    /// nearer but not: each axis counts by itself, as in a square and not a circle.
    /// </summary>
    [Theory]
    [InlineData(-8, 8, true)]
    [InlineData(0, 10.5f, false)]
    public void A_roof_gun_covers_a_square_around_its_headquarters(float x, float z, bool isCovered)
    {
        Unit headquarters = SpawnWith(HQ, Team.Defender, At(0, 0));
        var gun = SpawnWith(CLERK, Team.Defender, At(-4, 0), Asset<HQAttackAction2>()).GetAction<HQAttackAction2>()!;
        gun.SetUp(headquarters);
        // With no cooldown running, a refusal can only come from the position of the target.
        gun.ResetCooldown();
        Assert.Equal(isCovered, gun.CanDoAction(SpawnWith(DECKHAND, Team.Attacker, At(x, z))));
    }

    private static IEnumerable<float> Damages(params Unit[] units) => units.Select(unit => MathF.Round(DamageTo(unit)));

    private Unit Dummy(float x, float z) => SpawnWith(CLERK, Team.Defender, At(x, z));
}
