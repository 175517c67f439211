/*
 * Fires shot templates and starts status and hit effects on live units, then inspects what they
 * leave in the world. Tests for leftovers take a snapshot of particles, renderers or materials
 * first and subtract it afterwards, so that scenery and the unit's own body do not count. Effect
 * sizes are read directly after spawning, and the steps between spawns decide whether an earlier
 * effect still counts. Fire and NamesOf serve the shot and status tests, and Dodge is a passive
 * that turns hits into misses.
 */
using System.Numerics;
using Ironvale.Game.Core;

namespace Ironvale.Tests;

/// <summary>The real shot and status templates against real units.</summary>
public sealed class ShotTests : RangeTest
{
    private const string DUMMY = "Training_Dummy01";

    /// <summary>
    /// Looks the systems up anew on each call, so a list stored earlier can be subtracted from a
    /// later one.
    /// </summary>
    private static List<ParticleSystem> Particles => World.All<ParticleSystem>();

    [Fact]
    public void Every_shot_hits_once_and_leaves_nothing_running()
    {
        Unit target = SpawnWith(DUMMY, Team.Defender, At(0, 0));
        Unit shooter = SpawnWith("Hero_Plumb01", Team.Attacker, At(0, -6));
        List<ParticleSystem> scenery = Particles;

        foreach (string name in NamesOf<Template>("Shot_"))
        {
            // The same two units serve all templates, so the record is emptied to count this
            // shot's hits alone.
            Hits.Clear();
            Projectile shot = Fire(name, shooter, target, new AttackInfo(1));
            Step(2.5);
            // The name is part of the tuple only so that a failure tells which template is at
            // fault.
            Assert.Equal((name, 1, false), (name, Hits.Count, shot.Exists()));
        }

        Assert.DoesNotContain(Particles.Except(scenery), static particles => particles.Emitting);
    }

    [Fact]
    public void A_dodged_shot_flies_on_harmlessly_and_gives_its_trail_back()
    {
        Unit target = SpawnWith(DUMMY, Team.Defender, At(0, 0), new Dodge());
        Step(.1);
        Fire("Shot_Bullet", null, target, new AttackInfo(50));
        // Counted with the shot in the air. At the end the same number of trails must exist and
        // have stopped emitting, so a trail that was destroyed or still emits makes the counts
        // differ.
        int trails = World.All<TrailRenderer>().Count;

        StepUntil(static () => World.First<DummyProjectile>() != null, limit: 1);
        DummyProjectile dummy = World.First<DummyProjectile>()!;
        Step(.6);

        Assert.True(dummy.Transform.Position.Z > target.GetPosition().Z + 5);
        // A dodged hit is still recorded, so one hit is expected, with no damage.
        Assert.Equal((false, 1, 0), (dummy.Exists(), Hits.Count, DamageTo(target)));
        Assert.Equal(trails, World.All<TrailRenderer>().Count(static trail => !trail.Emitting));
    }

    /// <summary>The gavel's muzzle lies a little below the ground.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(240)]
    public void A_gavel_flies_its_whole_arc_at_any_frame_rate(int framesPerSecond)
    {
        FramesPerSecond = framesPerSecond;
        Dummy(Team.Defender, At(0, 6));
        Spawn("Air_Gavel01", Team.Attacker, At(0, 0));
        StepUntil(static () => World.First<AOEGravityProjectile2>() != null, 10);
        // StepUntil returns the seconds that passed. A flight that ended on its first frames,
        // because it starts below the ground, would miss the lower bound of one second.
        Assert.InRange(StepUntil(static () => World.First<AOEGravityProjectile2>() == null), 1, 2);
    }

    [Fact]
    public void A_gavel_spares_flyers_above_its_target()
    {
        Unit target = Dummy(Team.Defender, At(0, 6)), flyer = Dummy(Team.Defender, At(.3f, 6), "Air_Postcopter01");
        Spawn("Air_Gavel01", Team.Attacker, At(0, 0));
        StepUntil(() => DamageTo(target) > 0, 10);
        Assert.Equal(0, DamageTo(flyer));
    }

    [Fact]
    public void A_single_target_action_of_an_area_shot_reaches_only_the_nearest_unit()
    {
        // The unit beside is spawned first, so being first in the spawn order cannot pass for
        // being nearest.
        Unit beside = SpawnWith(DUMMY, Team.Defender, At(1.2f, 0)), target = SpawnWith(DUMMY, Team.Defender, At(0, 0));
        StunAction2 stun = new TunableHandle().Instantiate(new StunAction2())!;

        Fire("Shot_BigJar", null, target, new AttackInfo(1) { onHitAction2 = stun, m_SingleTargetActionOnHit = true });
        Step(2);

        // Both units are hit, the nearest first, but only its hit carries the action.
        Assert.Equal([(target, true), (beside, false)], Hits.Select(static entry => (entry.Hit.taker!, entry.Hit.info.onHitAction2 != null)));
    }

    [Fact]
    public void Every_status_ends_without_a_trace()
    {
        Unit unit = SpawnWith(DUMMY, Team.Defender, At(0, 0));
        List<Renderer> body = unit.Object.GetAllBelow<Renderer>();
        Material[] own = GetMaterials();

        foreach (string name in NamesOf<FXStatusData>("Status_"))
        {
            // The effect is started and stopped on a copy, not on the loaded asset itself.
            FXStatusData status = World.Copy(Resources.Find<FXStatusData>(name)!);
            status.StartFX(unit);
            Step(1);
            Assert.True(IsAnythingShown(), name);
            status.StopFX(unit);
            Step(1.5);

            // Like a diver that was under water.
            Util.SetVisible(unit.Object, false);
            // Hiding and showing the unit again must not bring back a sign that the status has
            // already put away.
            Util.SetVisible(unit.Object, true);
            Assert.False(IsAnythingShown(), name);
        }

        // Four kinds of traces count: living particles, an enabled skinned renderer that the body
        // did not have before, a badge anywhere in the world, and a material that differs from the
        // first snapshot, in the same order.
        bool IsAnythingShown() => unit.Object.GetAllBelow<ParticleSystem>().Exists(static particles => particles.Alive)
            || unit.Object.GetAllBelow<SkinnedRenderer>().Except(body).Any(static sign => sign.Enabled) || World.First<Game.UI.StatusBadge>() != null
            || !GetMaterials().SequenceEqual(own);

        Material[] GetMaterials() => [.. body.SelectMany(static part => part.Materials)];
    }

    [Theory]
    [InlineData("Status_Slow", Team.Defender, true)]
    [InlineData("Status_Slow", Team.Attacker, false)]
    [InlineData("Status_Rage", Team.Attacker, true)]
    [InlineData("Status_Rage", Team.Defender, false)]
    public void A_badge_tells_whether_its_news_is_good_for_the_player(string status, Team team, bool isGood)
    {
        Unit unit = SpawnWith(DUMMY, team, At(0, 0));
        World.Copy(Resources.Find<FXStatusData>(status)!).StartFX(unit);
        Color color = Assert.Single(World.All<Game.UI.StatusBadge>()).Object.Get<Image>()!.Color;
        // More blue than red means good news. The player attacks, so a slowed defender is good and
        // a slowed attacker is bad.
        Assert.Equal(isGood, color.B > color.R);
    }

    [Fact]
    public void A_light_hit_is_small_only_while_a_blast_shows_beside_it()
    {
        // Hits are larger from afar.
        TopDownCameraManager.SnapView(At(0, 0), 40);
        Step(1);
        float alone = SizeOfHit();
        Step(1);
        FXManager.Spawn(Resources.Find<Template>("FX_Explosion"), At(3, 0), Quaternion.Identity, null, autoLifetime: true);
        // The blast is 3 m away. If a lone hit measures 2, this one must lie between .1 and 1.6; a
        // second later the size must be exactly 2 again.
        Assert.InRange(SizeOfHit(), .1f, alone * .8f);
        Step(1);
        Assert.Equal(alone, SizeOfHit());

        static float SizeOfHit() =>
            FXManager.Spawn(Resources.Find<Template>("FX_LightHit"), At(0, 0), Quaternion.Identity, null, autoLifetime: true)!
                .GetTransform().Object.GetBelow<FXModest>()!.Transform.LossyScale.X;
    }

    [Fact]
    public void Only_the_first_of_many_hits_at_one_place_throw_chips()
    {
        Step(1.5);
        // Eight hits, .12 seconds apart, so the last comes .84 seconds after the first. Only the
        // first and the last are checked, which leaves open where in between the chips stop.
        bool[] chips = [.. Enumerable.Range(0, 8).Select(_ => ThrowsChips())];
        Assert.True(chips[0]);
        Assert.False(chips[^1]);
        // After a pause of 1.5 seconds the place counts as fresh again.
        Step(1.5);
        Assert.True(ThrowsChips());

        bool ThrowsChips()
        {
            Step(.12);
            return FXManager.Spawn(Resources.Find<Template>("FX_LightHit"), At(0, 0), Quaternion.Identity, null, autoLifetime: true)!
                .GetTransform().Object.GetBelow<FXSpare>() != null;
        }
    }

    [Fact]
    public void Of_the_hits_on_a_building_one_at_a_time_is_large()
    {
        Unit building = Dummy(Team.Defender, At(0, 0), "SBuild_OilStor01"), other = Dummy(Team.Defender, At(12, 0), "SBuild_OilStor01");
        TopDownCameraManager.SnapView(At(0, 0), 40);
        Step(1);
        float first = Strike(building, "FX_LightHit", -2);
        Step(.1);
        // On the same building a light hit .1 seconds later has at most half the size, even 4 m
        // from the first. The other building is judged by itself, a heavy hit is never smaller
        // than the first light one, and after a second a light hit is large again.
        Assert.InRange(Strike(building, "FX_LightHit", 2), .01f, first * .5f);
        Assert.InRange(Strike(other, "FX_LightHit", 12), first * .85f, first * 1.15f);
        Assert.InRange(Strike(building, "FX_HeavyHit", 0), first, 5);
        Step(1);
        Assert.InRange(Strike(building, "FX_LightHit", 2), first * .85f, first * 1.15f);

        static float Strike(Unit building, string effect, float x) =>
            FXManager.Spawn(Resources.Find<Template>(effect), At(x, 0), Quaternion.Identity, null, autoLifetime: true, building)!
                .GetTransform().Object.GetBelow<FXModest>()!.Transform.LossyScale.X;
    }

    /// <summary>Order markers move while they are shown, whatever the frame rate, and fade after the order.</summary>
    [Theory]
    [InlineData("Marker_Move", 15)]
    [InlineData("Marker_Move", 60)]
    [InlineData("Marker_Ride", 144)]
    [InlineData("Marker_Area", 144)]
    [InlineData("Marker_Building", 60)]
    public void A_marker_moves_and_then_fades(string name, int framesPerSecond)
    {
        FramesPerSecond = framesPerSecond;
        List<ParticleSystem> scenery = Particles;
        FXInstance marker = FXManager.Spawn(Resources.Find<Template>(name), At(0, 0), Quaternion.Identity, null, autoLifetime: false)!;
        Step(1);
        // After a second a system must still hold particles although it emits no new ones.
        Assert.Contains(marker.GetTransform().Object.GetAllBelow<ParticleSystem>(), static particles => particles is { Emitting: false, Count: > 0 });
        // Areas and buildings are stopped with a kill, the other markers without. Either way
        // nothing may be alive a second later.
        marker.Stop(kill: name is "Marker_Area" or "Marker_Building");
        Step(1);
        Assert.DoesNotContain(Particles.Except(scenery), static particles => particles.Alive);
    }

    private static string[] NamesOf<T>(string prefix) where T : EngineObject
    {
        string[] names = [.. Resources.NamesOf<T>().Where(name => name.StartsWith(prefix, StringComparison.Ordinal))];
        // Without this, a prefix that matches nothing would let the calling loops pass without
        // testing anything.
        Assert.NotEmpty(names);
        return names;
    }

    /// <summary>
    /// Starts 1 m above the spot 6 m before the middle, whether or not there is a shooter, and
    /// flies towards positive Z.
    /// </summary>
    private static Projectile Fire(string shot, Unit? shooter, Unit target, AttackInfo attack) =>
        Projectile.SpawnUnitTarget(Resources.Find<Template>(shot), At(0, -6) + Vector3.UnitY, Quaternion.Identity, shooter, target, attack, null)!;

    private sealed class Dodge : Passive2, IPreHitReciever
    {
        public PreHitPriority HitPriority => PreHitPriority.Dodge;

        /// <summary>
        /// It never expires, so it applies to each hit on its unit.
        /// </summary>
        public override bool IsPassiveDone() => false;

        public void OnPreHit(Hit hit) => hit.AddResult(HitResult.Miss);
    }
}
