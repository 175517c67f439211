/*
 * Builds particle effects in code from a few private recipes. System makes the bare object, Puffs
 * turns it into an endless column and Burst into a single cloud of meshes, while Glow and Light
 * add a short flash. The public methods then adjust what a recipe returns. One-off effects
 * schedule their own removal as they are made, whereas Steam and Fire loop and are not removed
 * here.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Effects put together by hand, to see what the drawing layer can do.</summary>
internal static class StageEffects
{
    /// <summary>
    /// A puff starts at .15 of its size, is full at a quarter of its life and shrinks to nothing,
    /// so that it neither pops up nor vanishes abruptly.
    /// </summary>
    private static readonly Curve s_GrowAndShrink = Curve.Through((0, .15f), (.25f, 1), (.6f, .85f), (1, 0));
    private static readonly Curve s_Shrink = Curve.Through((0, 1), (.4f, .9f), (1, 0));
    /// <summary>
    /// Speed falls to .35 within the first fifth of life, which makes a burst leap out and then
    /// hang.
    /// </summary>
    private static readonly Curve s_Brake = Curve.Through((0, 1), (.2f, .35f), (1, .05f));

    /// <summary>Light puffs from a chimney or a soup pot.</summary>
    public static void Steam(Vector3 place, float size)
    {
        ParticleSystem steam = Puffs("Steam", place, "FX_Steam", rate: 2.2f, life: 3.2f, size: (.28f * size, .5f * size), speed: .7f * size);
        steam.Shape.Angle = 14;
        steam.Shape.Radius = .05f;
    }

    /// <summary>A column of smoke with flames at its foot, and their light.</summary>
    public static void Fire(Vector3 place, float size)
    {
        Puffs("Smoke", place + new Vector3(.2f, 1.5f, .5f) * size, "FX_DarkSmoke", rate: 6, life: 4.5f, size: (1.1f * size, 2.3f * size), speed: 1.4f * size);
        Puffs("Grey smoke", place + new Vector3(.2f, 2.4f * size, 0), "FX_GreySmoke", rate: 3, life: 3.6f, size: (.9f * size, 1.8f * size), speed: 1.2f * size);
        Puffs("Fire", place + new Vector3(-.3f, 0, -.5f) * size, "FX_Fire", rate: 11, life: .9f, size: (.6f * size, 1.1f * size), speed: 1.4f * size);
        Puffs("Hot fire", place + new Vector3(-.4f, 0, -.7f) * size, "FX_HotFire", rate: 9, life: .6f, size: (.5f * size, .9f * size), speed: 1.1f * size);
        // Flicker is set but Seconds is not, and nothing here destroys the light, as it belongs to
        // flames that loop.
        SceneObject light = World.Create("Fire light");
        light.Transform.Position = place + new Vector3(0, 1, -.5f);
        FlashLight flash = light.Add<FlashLight>();
        (flash.Color, flash.Flicker) = (new Vector3(3.4f, 1.5f, .45f), .4f);
    }

    /// <summary>Hot inside, dark outside, scrap all round, a flash and sparks.</summary>
    public static void Explode(Vector3 place, float size)
    {
        Burst("Hot", place, "FX_HotFire", 9, .42f, (.5f * size, .9f * size), 3.4f * size);
        Burst("Fire", place, "FX_Fire", 16, .6f, (.45f * size, .85f * size), 5.2f * size);
        Burst("Smoke", place, "FX_DarkSmoke", 20, 1.5f, (.5f * size, 1.05f * size), 6.4f * size);
        Burst("Grey smoke", place, "FX_GreySmoke", 6, 1.7f, (.4f * size, .8f * size), 6.8f * size);
        // Scrap is thrown like the rest but then falls: it gets gravity and loses the brake curve
        // that Burst has set.
        ParticleSystem scrap = Burst("Scrap", place, "FX_Scrap", 18, 1.1f, (.08f * size, .2f * size), 7 * size);
        (scrap.Main.Gravity, scrap.Life.Speed) = (1, null);

        ParticleSystem sparks = System("Sparks", place, ParticleLook.Stretched, null);
        sparks.Main.Lifetime = (.2f, .5f);
        sparks.Main.Speed = (7 * size, 13 * size);
        sparks.Main.Size = .12f * size;
        sparks.Main.Gravity = .6f;
        sparks.Main.Color = new Color(1, .82f, .45f);
        sparks.Main.OtherColor = new Color(1, .6f, .2f);
        sparks.Emission.Bursts = [new ParticleBurst(0, 18)];
        Glow(place, 6.5f * size, .35f, new Color(1, .72f, .35f));
        Light(place + new Vector3(0, 1, 0), .5f, new Vector3(7, 3.4f, 1.1f));
        Dispose(scrap, sparks);
    }

    /// <summary>What leaves a barrel: a flash along its way and a little light.</summary>
    public static void Muzzle(Transform muzzle)
    {
        ParticleSystem flash = System("Muzzle", muzzle.Position, ParticleLook.Stretched, null);
        // Turns the emitter with the barrel, so that the narrow cone below sprays along the shot.
        flash.Transform.Rotation = muzzle.Rotation;
        flash.Shape.Angle = 12;
        flash.Shape.Radius = .02f;
        flash.Main.Lifetime = (.06f, .12f);
        flash.Main.Speed = (9, 18);
        flash.Main.Size = (.2f, .4f);
        flash.Main.Color = new Color(1, .85f, .5f);
        flash.Emission.Bursts = [new ParticleBurst(0, 7)];
        Glow(muzzle.Position, 1.6f, .1f, new Color(1, .8f, .45f));
        Light(muzzle.Position, .12f, new Vector3(4.5f, 2.4f, .9f));
        Dispose(flash);
    }

    /// <summary>Thrown up by wheels and boots.</summary>
    public static void Dust(Vector3 place) => Dispose(Burst("Dust", place, "FX_Dust", 7, .7f, (.12f, .3f), 1.5f));

    private static ParticleSystem Puffs(string name, Vector3 place, string model, float rate, float life, (float, float) size, float speed)
    {
        ParticleSystem puffs = System(name, place, ParticleLook.Mesh, model);
        puffs.Transform.Euler = new Vector3(-82, 70, 0);
        puffs.Shape.Angle = 18;
        puffs.Shape.Radius = .45f * size.Item2;
        puffs.Main.Loop = true;
        puffs.Main.Lifetime = (life * .8f, life * 1.1f);
        puffs.Main.Speed = (speed * .8f, speed * 1.2f);
        puffs.Main.Size = size;
        // Leaves room for the puffs alive at once, with some to spare. Steam emits 2.2 a second
        // with a life of 3.2, so 2.2 * 3.2 * 1.3 = 9.15 is cut to 9, and 2 more make 11.
        puffs.Main.Most = (int)(rate * life * 1.3f) + 2;
        puffs.Life.Size = s_GrowAndShrink;
        puffs.Life.Spin = (-30, 30);
        puffs.Emission.Rate = rate;
        // Runs one lifetime ahead before playing, so that the column is already there when first
        // seen.
        puffs.Advance(life);
        puffs.Play();
        return puffs;
    }

    /// <summary>
    /// Throws out count meshes at once from a small sphere. The life and speed given are upper ends
    /// of ranges: a life of 1.5 gives pieces that last .9 to 1.5 seconds, so the cloud thins out
    /// gradually.
    /// </summary>
    private static ParticleSystem Burst(string name, Vector3 place, string model, int count, float life, (float, float) size, float speed)
    {
        ParticleSystem burst = System(name, place, ParticleLook.Mesh, model);
        burst.Shape.Kind = ParticleShapeKind.Sphere;
        burst.Shape.Radius = .2f * size.Item2;
        burst.Main.Lifetime = (life * .6f, life);
        burst.Main.Speed = (speed * .4f, speed);
        burst.Main.Size = size;
        burst.Main.Most = count;
        burst.Life.Size = s_Shrink;
        burst.Life.Speed = s_Brake;
        burst.Emission.Bursts = [new ParticleBurst(0, count)];
        // No piece outlives life, so the object can go .2 seconds after that.
        World.Destroy(burst.Object, life + .2f);
        return burst;
    }

    private static void Glow(Vector3 place, float size, float life, Color color)
    {
        ParticleSystem glow = System("Glow", place, ParticleLook.Billboard, null);
        glow.Main.Lifetime = life;
        glow.Main.Speed = 0;
        glow.Main.Size = size;
        // Both colours are equal, so the glow has no random tint; the gradient then fades its
        // alpha to 0.
        glow.Main.Color = glow.Main.OtherColor = color;
        glow.Life.Color = new Gradient((0, Color.White), (1, new Color(1, 1, 1, 0)));
        glow.Emission.Bursts = [new ParticleBurst(0, 1)];
        Dispose(glow);
    }

    private static void Light(Vector3 place, float seconds, Vector3 color)
    {
        SceneObject made = World.Create("Flash");
        made.Transform.Position = place;
        FlashLight flash = made.Add<FlashLight>();
        (flash.Color, flash.Seconds) = (color, seconds);
        World.Destroy(made, seconds);
    }

    /// <summary>
    /// Two seconds outlast the systems passed in, whose longest life is the scrap's 1.1 seconds.
    /// Anything that lives longer needs its own delay.
    /// </summary>
    private static void Dispose(params ReadOnlySpan<ParticleSystem> systems)
    {
        foreach (ParticleSystem system in systems)
            World.Destroy(system.Object, 2);
    }

    /// <summary>
    /// Looks that draw no mesh pass a null model; a name that can't be found makes StageModels.Load
    /// throw.
    /// </summary>
    private static ParticleSystem System(string name, Vector3 place, ParticleLook look, string? model)
    {
        SceneObject made = World.Create(name);
        made.Transform.Position = place;
        ParticleSystem system = made.Add<ParticleSystem>();
        system.Main.Duration = 1;
        ParticleRenderer renderer = made.Add<ParticleRenderer>();
        (renderer.Look, renderer.Model) = (look, model == null ? null : StageModels.Load(model));
        // Flashes and sparks get a higher order than meshes, so that they are drawn over the
        // smoke.
        renderer.SortingOrder = look == ParticleLook.Mesh ? 0 : 5;
        return system;
    }
}
