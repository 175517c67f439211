/*
 * Checks when a particle system emits, how long it stays alive, and where its particles go. Make
 * starts a system with short, round timings, and most tests then replace its settings before any
 * time passes. Time moves in two ways: Advance drives one system by hand and suspends its
 * automatic updates, while Host.Step and TestWindow.Frames run the engine. Positions are read from
 * the bounds of a ParticleRenderer, and the tests of motion run at a low and a high frame rate to
 * show that the outcome does not depend on it.
 */
namespace Ironvale.Engine.Tests;

public sealed class ParticleSystemTests : EngineTest
{
    [Fact]
    public void Lives_until_the_last_particle_is_gone()
    {
        ParticleSystem system = Make(loop: false);

        // Emission ends at 1, but a particle emitted shortly before lives until nearly 1.5: some
        // are left at 1.05 and none at 1.55.
        system.Advance(1.05f);
        Assert.False(system.Emitting);
        Assert.True(system.Alive);

        system.Advance(.5f);
        Assert.False(system.Alive);
    }

    [Fact]
    public void Loops_until_it_is_stopped()
    {
        ParticleSystem system = Make(loop: true);
        system.Advance(10);
        Assert.True(system.Emitting);
        system.Stop();
        Assert.True(system.Alive);
        system.Advance(.6f);
        Assert.False(system.Alive);
    }

    [Fact]
    public void Particles_that_hold_age_on_once_their_system_is_stopped()
    {
        ParticleSystem system = Make(loop: true);
        // The burst recurs every .1 seconds, but MaxParticles leaves no room for a second
        // particle, so the system's life is that of the first.
        system.Main = new ParticleMain { Duration = .1f, Loop = true, Lifetime = 1, Hold = .5f, MaxParticles = 1 };
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 1)] };
        system.Advance(10);
        system.Stop();
        // Hold keeps the particle at half its life while the system runs. Once stopped it ages on
        // from .5, to .95 here and past its lifetime of 1 after the next .1.
        system.Advance(.45f);
        Assert.True(system.Alive);
        system.Advance(.1f);
        Assert.False(system.Alive);
    }

    [Fact]
    public void Advancing_manually_suspends_automatic_updates()
    {
        ParticleSystem system = Make(loop: false);
        system.Advance(.1f);
        // Two seconds would be enough to finish, as the last particle is gone by 1.5. The system
        // is still alive because Advance took it off automatic updates until Play.
        for (int i = 0; i < 60; i++)
            Host.Step(1 / 30.0);
        Assert.True(system.Alive);

        system.Play();
        for (int i = 0; i < 60; i++)
            Host.Step(1 / 30.0);
        Assert.False(system.Alive);
    }

    [Fact]
    public void Bursts_fire_once_even_at_time_zero()
    {
        ParticleSystem system = Make(loop: false);
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 7)] };
        // The first interval must include its own start, or a burst at 0 would be missed. The
        // lifetime of .5 keeps all 7 countable at .3.
        system.Advance(.3f);
        Assert.Equal(7, system.Count);
    }

    [Fact]
    public void Bursts_fire_once_per_loop_and_not_while_paused()
    {
        ParticleSystem system = Make(loop: true);
        system.Main = new ParticleMain { Duration = .35f, Loop = true, Lifetime = 9 };
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 7)] };
        Time.Scale = 0;
        TestWindow.Frames(5);
        Assert.Equal(0, system.Count);
        Time.Scale = 1;
        TestWindow.Frames(30);
        // Loops start at 0, .35 and .7, which makes three bursts. The long lifetime keeps earlier
        // ones in the count.
        Assert.Equal(3 * 7, system.Count);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(240)]
    public void Bouncing_particles_come_to_rest_where_they_were_emitted(int framesPerSecond)
    {
        ParticleSystem system = Make(loop: false);
        system.Object.Add<ParticleRenderer>();
        system.Main = new ParticleMain { Duration = .1f, Lifetime = 9, Speed = 4, Gravity = 1, Bounce = .5f };
        system.Shape = new ParticleShape { Kind = ParticleShapeKind.Sphere, Radius = .01f };
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 30)] };
        for (int i = 0; i < framesPerSecond * 5; i++)
            Host.Step(1.0 / framesPerSecond);

        Bounds landed = system.Object.Get<ParticleRenderer>()!.Bounds;
        Assert.Equal(30, system.Count);
        // The system stands at the origin, so a centre near 0 means that the particles rest at the
        // height of their emission. A second later their reach along x must be unchanged, which
        // rules out sliding.
        Assert.Equal(0, landed.Center.Y, .05f);
        for (int i = 0; i < framesPerSecond; i++)
            Host.Step(1.0 / framesPerSecond);
        Assert.Equal(landed.Max.X, system.Object.Get<ParticleRenderer>()!.Bounds.Max.X, .05f);
    }

    /// <summary>The renderer's bounds show where they are: spread over the whole circle, which neither grows nor leaves its place.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(240)]
    public void Orbiting_particles_stay_spread_over_their_circle(int framesPerSecond)
    {
        ParticleSystem system = Make(loop: false);
        system.Transform.Position = new Vector3(5, 0, 3);
        system.Transform.Rotation = Maths.FromEuler(new Vector3(-90, 0, 0));
        // Taken before anything is emitted, this is the box around the system's own place.
        // Subtracting it below leaves how far the particles reach to each side.
        Bounds point = system.Object.Add<ParticleRenderer>().Bounds;
        system.Main = new ParticleMain { Duration = .1f, Lifetime = 9, Speed = 0 };
        system.Shape = new ParticleShape { Kind = ParticleShapeKind.Crown, Radius = 4 };
        system.Life = new ParticleLife { Orbit = Curve.Constant(300) };
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 8)] };
        for (int i = 0; i < framesPerSecond * 5; i++)
        {
            Host.Step(1.0 / framesPerSecond);
            Bounds seen = system.Object.Get<ParticleRenderer>()!.Bounds;
            Vector3 low = point.Min - seen.Min, high = seen.Max - point.Max;
            // If neighbours are at most 90 degrees apart, some particle reaches at least 4 × cos
            // 45° = 2.83 to each side. The upper limit catches a circle that grows from step to
            // step.
            Assert.All([low.X, low.Z, high.X, high.Z], static reach => Assert.InRange(reach, 2.8f, 4.01f));
            Assert.Equal(0, high.Y, .01f);
        }
    }

    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void A_particle_on_a_round_keeps_moving_on_it_while_it_is_held_and_then_comes_down(int framesPerSecond)
    {
        ParticleSystem system = Make(loop: true);
        system.Transform.Rotation = Maths.FromEuler(new Vector3(-90, 0, 0));
        system.Transform.LocalScale = new Vector3(5);
        ParticleRenderer renderer = system.Object.Add<ParticleRenderer>();
        system.Main = new ParticleMain { Duration = .1f, Loop = true, Hold = .5f, Lifetime = 2, MaxParticles = 1, Scales = true, KeepsSize = true };
        system.Emission = new ParticleEmission { Bursts = [new ParticleBurst(0, 1)] };
        var round = new ParticleRound { Turn = 90, Variety = 0, Out = Curve.Constant(.8f), Up = Curve.Through((0, 1), (.5f, 2), (1, 1)) };
        system.Life = new ParticleLife { Round = round, Lift = Curve.Through((0, 1), (.5f, 1), (1, 0)) };
        Play(3);
        for (int i = 0; i < 5; i++)
        {
            // Adding the corners cancels the margin m: for a particle at x = -4 they are -4 - m
            // and m, which gives -4.
            Vector3 before = Place();
            Play(1);
            // The distance is Out times the scale, .8 × 5 = 4. A second turns the particle by 90
            // degrees, a chord of 4 × √2, while its height stays within Up's own 1 to 2.
            Assert.Equal(4, new Vector2(Place().X, Place().Z).Length(), .01f);
            Assert.Equal(4 * MathF.Sqrt(2), Vector2.Distance(new Vector2(before.X, before.Z), new Vector2(Place().X, Place().Z)), .1f);
            Assert.InRange(Place().Y, .99f, 2.01f);
        }

        system.Stop();
        // Hold is a share of the lifetime: held at .5 × 2 = 1, the particle has one second left.
        // After .9 it is at .95 of its life, where Lift is nearly 0; after 1.1 it is gone.
        Play(.9);
        Assert.InRange(Place().Y, 0, .3f);
        Play(.2);
        Assert.False(system.Alive);

        // The box reaches from the system, which is at the origin, to the particle, with a margin on all sides.
        Vector3 Place() => renderer.Bounds.Min + renderer.Bounds.Max;

        void Play(double seconds)
        {
            // Rounds to whole steps: .9 seconds at 144 per second are 129.6, so 130 are made.
            for (int i = 0; i < Math.Round(seconds * framesPerSecond); i++)
                Host.Step(1.0 / framesPerSecond);
        }
    }

    /// <summary>Emits ten per second for one second, each living half a second.</summary>
    private static ParticleSystem Make(bool loop)
    {
        ParticleSystem system = World.Create("Particles").Add<ParticleSystem>();
        system.Main = new ParticleMain { Duration = 1, Loop = loop, Lifetime = .5f };
        system.Emission = new ParticleEmission { Rate = 10 };
        system.Play();
        return system;
    }
}
