/*
 * Fires the kinds of projectile at units and checks who is hit, how hard, in which order and where
 * the shot ends. Fire builds a template from a component name and a piece of JSON, spawns the shot
 * and counts its arrivals in m_Arrivals, while DamageOf reads the harm from the unit's health. The
 * tests then step the host and look at the results.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.Tests;

/// <summary>Every kind of shot, fired from one metre above the origin along +z.</summary>
public sealed class ProjectileTests : UnitTest
{
    private const float DAMAGE = 10;

    private static readonly Vector3 s_Muzzle = Vector3.UnitY;

    /// <summary>
    /// Counts the calls of the hit callback for all shots of a test, so a loop over several shots
    /// must reset it.
    /// </summary>
    private int m_Arrivals;

    /// <summary>
    /// The component's type and the fields to add to its JSON; an empty text leaves the defaults.
    /// </summary>
    public static TheoryData<string, string> Kinds => new()
    {
        { "Projectile", "" },
        { "Projectile", "\"m_Speed\": 0" },
        { "ArcingProjectile", "\"m_SpiralRadius\": 1, \"m_SpiralSpeed\": 300" },
        { "ArcingProjectile", "\"m_ArcType\": \"UpAndDown\", \"m_ArcHeight\": 4, \"m_ConstantSpeed\": true" },
        { "AOEArcingProjectile", "" },
        { "AOEGravityProjectile", "" },
        { "AOEGravityProjectile2", "" },
        { "BeamProjectile", "" },
        { "AOEBeamProjectile", "" },
        { "PiercingProjectile", "\"m_AdditionalPierceRange\": 9" },
        { "SweptProjectile", "" },
    };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_shot_hits_its_target_once_and_ends_at_any_distance_and_frame_rate(string kind, string fields)
    {
        // Covers slow and fast frames, in which a shot may pass its target within one step, and a
        // target right below the muzzle, where there is no direction to fly in.
        foreach ((float distance, int rate) in new[] { (8f, 30), (8, 60), (8, 10), (0, 30) })
        {
            Unit target = AddUnit(Team.Defender, z: distance);
            m_Arrivals = 0;

            Projectile shot = Fire(kind, fields, target);
            Simulate(6, rate);

            // Damage equal to that of one hit shows that the target wasn't struck twice.
            Assert.Equal((DAMAGE, 1, false), (DamageOf(target), m_Arrivals, shot.Exists()));
            // Otherwise this target would stand in the way of the next shot.
            World.DestroyNow(target.Object);
        }

        Assert.Empty(Problems);
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_shot_ends_when_its_target_vanishes_or_runs_away(string kind, string fields)
    {
        Unit vanishing = AddUnit(Team.Defender, z: 8), runner = AddUnit(Team.Defender, x: 8);
        Projectile[] shots = [Fire(kind, fields, vanishing), Fire(kind, fields, runner)];
        // Happens before the first step, so this shot flies its whole way without a target.
        World.DestroyNow(vanishing.Object);

        // Ten seconds, in which the runner gets 60 metres further at 6 metres a second.
        for (int frame = 0; frame < 300; frame++)
        {
            runner.Transform.Position += new Vector3(6f / 30, 0, 0);
            Host.Step(1 / 30.0);
        }

        // Both shots must arrive, even the one whose target is gone, since callers wait for the
        // callback.
        Assert.Equal((2, 0), (m_Arrivals, shots.Count(static shot => shot.Exists())));
        Assert.Empty(Problems);
    }

    [Fact]
    public void A_straight_shot_aims_at_the_near_side_of_its_target_and_waits_in_a_pause()
    {
        Unit target = AddUnit(Team.Defender, z: 8, radius: 2);
        Projectile shot = Fire("Projectile", "\"m_AttackProperties\": \"Missile\"", target);

        // A frame without time starts the shot but must not move it.
        Host.Step(0);

        Assert.Equal(s_Muzzle, shot.Transform.Position);
        // The centre is at 8 and the radius is 2, so the near side is at 6; the aim is at half the
        // height.
        Assert.Equal(new Vector3(0, target.GetExtents().Y / 2, 6), shot.GetTargetPosition());
        Assert.True(shot.GetAttack().HasAttackProperty(AttackProperties.Missile));
    }

    [Fact]
    public void An_area_hit_reaches_everyone_in_range_although_each_hit_runs_the_shared_query()
    {
        Unit[] units = [AddUnit(Team.Defender, z: 8), AddUnit(Team.Defender, 2, 8), AddUnit(Team.Defender, 4, 8), AddUnit(Team.Attacker, 1, 8)];
        // Runs the shared query again in the middle of the area hit, which must not upset the hits
        // still to come.
        HitManager.OnHit += static _ => UnitManager.GetQuery();

        // Without an overridden centre, the radius only sizes the effects.
        ((IAOEProjectile)Fire("AOEArcingProjectile", "\"m_AOERadius\": 2", units[0])).HitBox.SetRadius(9);
        Simulate(3);

        // The third unit is 4 metres away and out of reach; the last is near but on the shooter's
        // side.
        Assert.Equal([DAMAGE, DAMAGE, 0, 0], units.Select(DamageOf));
    }

    [Fact]
    public void A_lob_spares_the_bystanders_of_its_main_target()
    {
        Unit[] units = [AddUnit(Team.Defender, z: 8), AddUnit(Team.Defender, 2, 8)];

        // The unit beside the target gets 10 * 0.5 = 5, the target itself the full 10.
        Fire("AOEGravityProjectile2", "\"m_DamageReduction\": 0.5, \"m_FullDamageToMainTarget\": true", units[0]);
        Simulate(6);

        Assert.Equal([DAMAGE, DAMAGE / 2], units.Select(DamageOf));
    }

    /// <summary>
    /// The piercing shot goes on behind its target at 7 and reaches 11; the swept one ends at 7.
    /// The unit at x = 4 is off the line for both.
    /// </summary>
    [Theory]
    [InlineData("PiercingProjectile", "\"m_AdditionalPierceRange\": 12", new[] { 3f, 7, 11 })]
    [InlineData("SweptProjectile", "\"m_SweptCollisionRadius\": 0.3", new[] { 3f, 7 })]
    public void A_row_is_hit_nearest_first_and_once_each(string kind, string fields, float[] expected)
    {
        // Added from far to near, so that the order of creation can't pass for the order of the
        // hits.
        AddUnit(Team.Defender, z: 11);
        Unit target = AddUnit(Team.Defender, z: 7);
        AddUnit(Team.Defender, z: 3);
        AddUnit(Team.Defender, 4, 5);
        List<float> order = [];
        HitManager.OnHit += hit => order.Add(hit.taker!.GetPosition().Z);

        Fire(kind, fields, target);
        Simulate(3);

        Assert.Equal(expected, order);
    }

    [Fact]
    public void A_torpedo_explodes_at_the_shore()
    {
        BoxCollider sea = World.Create("Sea").Add<BoxCollider>();
        // Centred on the origin, so the water ends at z = 5, well before the target at 12.
        sea.Size = new Vector3(10, 2, 10);
        Shore.AddWater(sea);
        Projectile torpedo = Fire("TorpedoProjectile", "", AddUnit(Team.Defender, z: 12));

        Simulate(3);

        Assert.Equal(1, m_Arrivals);
        Assert.InRange(torpedo.Transform.Position.Z, 4.4f, 5);
    }

    [Fact]
    public void A_landing_mark_fills_up_until_the_shot_hits()
    {
        Projectile shot = Fire("AOEArcingProjectile", "\"m_Speed\": 4", AddUnit(Team.Defender, z: 8));
        Template prefab = TestTemplates.With("""{ "type": "GroundMark" }, { "type": "FXLanding" }""");
        // Given the shot, from which the mark takes its progress.
        FXInstance effect = FXManager.Spawn(prefab, Vector3.Zero, Quaternion.Identity, null, autoLifetime: false, shot)!;
        GroundMark mark = effect.GetTransform().Object.Get<GroundMark>()!;

        List<float> sizes = [];
        for (int frame = 0; frame < 90; frame++)
        {
            Host.Step(1 / 30.0);
            sizes.Add(mark.Size);
        }

        // Equal to its sorted self: the mark never shrinks.
        Assert.Equal(sizes.Order(), sizes);
        Assert.InRange(sizes[0], 0, .2f);
        Assert.InRange(sizes[^1], 1.8f, 2);
    }

    private static float DamageOf(Unit unit) => unit.GetHealth().GetMaxHealth() - unit.GetHealth().GetCurrentHealth();

    private Projectile Fire(string kind, string fields, Unit target)
    {
        Template prefab = TestTemplates.With($$"""{ "type": "{{kind}}", {{fields}} }""");
        Projectile shot = Projectile.SpawnUnitTarget(prefab, s_Muzzle, Quaternion.Identity, null, target, new AttackInfo(DAMAGE), null)!;
        shot.SetOnHit(() => m_Arrivals++);
        return shot;
    }
}
