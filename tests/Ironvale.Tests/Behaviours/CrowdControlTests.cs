/*
 * Checks effects that take control of a unit away from its side or its own behaviour: stun, sleep,
 * slow, hack, mind control and taunt. A test builds the effect as an asset, brings it on with
 * Inflict, through a hit or by a request, and compares the unit's action, team or damage before
 * and after its duration. Several tests first wait until a fight is under way, because an effect
 * can only be seen to interrupt what has already begun.
 */
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

public sealed class CrowdControlTests : RangeTest
{
    private const string DECKHAND = "Troop_Deckhand01", CLERK = "Troop_SkarnTrooper01", TURRET = "SDef_MGTurret01", HQ = "SBuild_HQ01";

    /// <summary>
    /// Keeps an action or passive from starting on its own, so that it takes effect only when a
    /// test or another asset brings it on.
    /// </summary>
    private static readonly (string, object) s_Pushed = ("m_Allowed", false);

    [Fact]
    public void A_stun_breaks_off_an_attack_for_its_duration_and_immunity_refuses_it()
    {
        SpawnWith(HQ, Team.Defender, At(0, 0));
        var attack = Asset<AttackAction2>(("m_StateName", "Attack"));
        Unit victim = SpawnWith(DECKHAND, Team.Attacker, At(0, -6), attack);
        Unit immune = SpawnWith(DECKHAND, Team.Attacker, At(2, -6), attack, Asset<CCImmunityPassive>());
        StepUntil(() => Hits.Exists(landed => landed.Hit.giver == victim));

        var stun = Asset<StunAction2>(s_Pushed, ("m_StateName", "Stun"), ("m_Duration", 2f));
        Inflict(victim, stun);
        Inflict(immune, stun);
        // Earlier hits are dropped, or the wait below would end at once on a hit from before the
        // stun.
        Hits.Clear();
        // Two seconds of stun, and then the attack has to wind up afresh before it lands.
        Assert.InRange(StepUntil(() => Hits.Exists(landed => landed.Hit.giver == victim)), 2.1, 2.5);
        // In the same span the immune unit must have kept firing.
        Assert.True(Hits.Count(landed => landed.Hit.giver == immune) >= 3);
    }

    [Fact]
    public void Any_hit_but_the_one_that_brings_it_ends_a_sleep()
    {
        Unit sleeper = SpawnWith("Veh_Trundle01", Team.Attacker, At(0, 0));
        Inflict(sleeper, Asset<SleepAction2>(s_Pushed, ("m_StateName", "Sleep"), ("m_Duration", 10f)));
        Step(1);
        Assert.IsType<SleepAction2>(sleeper.GetCurrentAction());
        // Even a strike without damage wakes the sleeper. The hit that brought the sleep did not,
        // as the check after one second shows.
        Strike(sleeper, 0);
        Step(0.1);
        Assert.Null(sleeper.GetCurrentAction());
    }

    [Fact]
    public void A_slow_carried_by_every_hit_is_refreshed_but_never_stacks()
    {
        Unit victim = SpawnWith(CLERK, Team.Defender, At(0, 0));
        var slow = Asset<ScaleSpeedPassive2>(s_Pushed, ("m_SpeedBonus", 0.5f), ("m_Duration", 1.5f));
        Unit shooter = SpawnWith(DECKHAND, Team.Attacker, At(0, -4), Asset<AttackAction2>(("m_StateName", "Attack"), ("m_PassiveOnHit", slow)));
        Step(4);
        // Several hits have brought the slow by now. If they multiplied, two would already give
        // 0.5 x 0.5 = 0.25.
        Assert.Equal(0.5f, victim.GetSpeedScale().GetMoveSpeed());
        World.Destroy(shooter.Object);
        // Slightly longer than the 1.5 seconds of the slow, counted from the last hit that could
        // have refreshed it.
        Step(1.6);
        Assert.Equal(1, victim.GetSpeedScale().GetMoveSpeed());
    }

    [Fact]
    public void A_hacked_turret_fires_at_its_own_side_and_then_returns_to_it()
    {
        Unit headquarters = SpawnWith(HQ, Team.Defender, At(0, 0));
        Unit turret = Spawn(TURRET, Team.Defender, At(0, -7))[0];
        var hack = Asset<HackPassive2>(s_Pushed, ("m_Duration", 3f));
        // The headquarters receives the hack as well but must stay a defender: if it changed sides
        // along with the turret, the turret would have no reason to fire at it.
        Inflict(headquarters, hack);
        Inflict(turret, hack);
        Step(5);
        // The hack ended after 3 of these 5 seconds, so the next 3 must add no damage.
        float damage = DamageTo(headquarters);
        Step(3);
        Assert.True(damage > 0);
        Assert.Equal((damage, Team.Defender), (DamageTo(headquarters), turret.GetTeam()));
    }

    [Fact]
    public void A_guard_that_was_won_over_forgets_his_orders_when_he_returns()
    {
        Unit guard = Spawn(CLERK, Team.Defender, At(-8, 0))[0];
        Step(1);
        Inflict(guard, Asset<MindControlPassive2>(s_Pushed, ("m_Duration", 2f)));
        Step(1);
        // The order is given while the guard fights for the other side. After his return he must
        // stand idle, not walk on to the flare.
        CastFlare(At(9, 0), guard);
        StepUntil(() => guard.GetTeam() == Team.Defender, 2);
        Step(.1);
        Assert.IsType<IdleAction2>(guard.GetCurrentAction());
    }

    [Fact]
    public void A_turret_that_changes_sides_breaks_off_its_salvo()
    {
        Unit victim = Dummy(Team.Attacker, At(0, -4));
        Unit turret = Spawn(TURRET, Team.Defender, At(0, 0))[0];
        StepUntil(() => DamageTo(victim) > 0);
        Inflict(turret, Asset<HackPassive2>(s_Pushed, ("m_Duration", 3f)));

        // Shots that are in the air still land.
        Step(0.2);
        float damage = DamageTo(victim);
        // Still within the 3 seconds of the hack, so turret and victim are on the same side
        // throughout.
        Step(1.5);
        Assert.Equal(damage, DamageTo(victim));
    }

    [Theory]
    [InlineData(TURRET)]
    [InlineData("BDef_Lamp01")]
    public void A_taunt_draws_the_fire_until_the_taunter_falls(string card)
    {
        Unit turret = Spawn(card, Team.Defender, At(0, 0))[0];
        // Only a card with a PowerAction2 needs a supply. For the others the null-conditional call
        // skips its argument too, so no dynamo is spawned.
        turret.GetAction<PowerAction2>()?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(0, 8))[0].Get<PowerServerBehaviour>()!);
        Unit bystander = SpawnWith("Veh_Trundle01", Team.Attacker, At(0, -4));
        Unit taunter = SpawnWith("Hero_Grannik01", Team.Attacker, At(7, 0), Asset<TauntAction2>(
            s_Pushed, ("t_TauntRadius", 8f), ("m_TauntPassive", Asset<TauntedPassive2>(s_Pushed, ("m_Duration", 60f)))));
        // Shows that the turret picks the bystander by itself, at 4 against the taunter's 7,
        // before the taunt changes its mind.
        StepUntil(() => DamageTo(bystander) > 0);
        taunter.GetAction<TauntAction2>()!.Request();
        StepUntil(() => DamageTo(taunter) > 0, limit: 4);
        // The taunt would last 60 seconds, so only the taunter's death can end it here.
        Strike(taunter, 1e6f);
        StepUntil(() => turret.GetTarget() == bystander, limit: 3);
        Assert.False(turret.GetPassive<TauntedPassive2>()!.IsActive);
    }

    /// <summary>
    /// In the first case victim and taunter are equally far away, so it is not distance that spares
    /// the taunter. In the second the taunter stands at 7.5, inside the taunt radius of 8 but well
    /// beyond the victim.
    /// </summary>
    [Theory]
    [InlineData("BDef_Flak01", "Air_Gull01", 4, 4)]
    [InlineData("BDef_Sprayer01", "Troop_Bosun01", 4, 7.5f)]
    public void A_taunt_leaves_a_gun_alone_that_can_not_hit_the_taunter(string card, string victim, float distance, float taunterDistance)
    {
        // Plays the same fight with or without the taunt and returns the damage to the victim. The
        // range is emptied at the end so that the second run starts from the same state.
        float Fire(bool isTaunted)
        {
            Spawn(card, Team.Defender, At(0, 0))[0].GetAction<PowerAction2>()
                ?.Power(Spawn("BBuild_Dynamo01", Team.Defender, At(0, -8))[0].Get<PowerServerBehaviour>()!);
            Unit target = Dummy(Team.Attacker, At(0, distance), victim);
            Unit taunter = SpawnWith("Hero_Grannik01", Team.Attacker, At(taunterDistance, 0), Asset<TauntAction2>(
                s_Pushed, ("t_TauntRadius", 8f), ("m_TauntPassive", Asset<TauntedPassive2>(s_Pushed, ("m_Duration", 60f)))));
            StepUntil(() => DamageTo(target) > 0);
            if (isTaunted)
                taunter.GetAction<TauntAction2>()!.Request();
            Step(8);
            float damage = DamageTo(target);
            TestRange.Clear();
            Step(1);
            return damage;
        }

        // A gun distracted by the taunt would lose time and deal less to its victim.
        Assert.Equal(Fire(isTaunted: false), Fire(isTaunted: true), 1f);
    }

    /// <summary>The gun is no building itself, and can't be hit.</summary>
    [Fact]
    public void A_roof_gun_sleeps_and_wakes_with_its_headquarters_and_ignores_stuns_for_people()
    {
        Unit headquarters = Spawn(HQ, Team.Defender, At(0, 0))[0];
        // The gun is spawned by the headquarters' slot, which needs a moment before GetSpawnedUnit
        // can be relied on.
        Step(0.2);
        Unit gun = headquarters.GetPassive<HQSlotPassive2>()!.GetSpawnedUnit()!;
        Inflict(headquarters, Asset<StunAction2>(s_Pushed, ("m_StateName", "Stun"), ("m_Duration", 5f), ("m_AffectsBuildings", false)));
        Step(0.2);
        Assert.False(gun.GetCurrentAction() is StunAction2);

        Inflict(headquarters, Asset<SleepAction2>(s_Pushed, ("m_StateName", "Sleep"), ("m_Duration", 10f)));
        Step(0.2);
        Assert.IsType<SleepAction2>(gun.GetCurrentAction());
        // The strike lands on the headquarters alone; the gun has to wake through it.
        Strike(headquarters, 1);
        Step(0.2);
        Assert.False(gun.GetCurrentAction() is StunAction2);
    }
}
