namespace Ironvale.Engine;

/// <summary>
/// Simulates particles, which the <see cref="ParticleRenderer"/> on the same object draws. Runs on game time unless it is advanced
/// manually.
/// </summary>
public sealed class ParticleSystem : Behaviour
{
    private const float GRAVITY = 9.81f;
    private const float STEP = 1 / 60f;

    /// <summary>Particles that land more slowly, in metres per second, don't bounce.</summary>
    private const float ROLLING_SPEED = 1.5f;

    /// <summary>The share of a rolling particle's speed that is lost each second, as an exponent.</summary>
    private const float FRICTION = 3;

    /// <summary>The same for the angle by which it doesn't lie on its lower side yet.</summary>
    private const float SETTLING = 9;

    private static readonly List<ParticleSystem> s_All = [];
    private static int s_NextSeed;

    /// <summary>Not the shared generator: how many effects exist must not change the course of a game.</summary>
    private readonly Rng m_Random = new(s_NextSeed++);
    private Particle[] m_Particles = [];
    private int m_Count, m_Emitted;
    private float m_Time;
    private float m_Owed;
    private bool m_ByHand;

    [Authored]
    public ParticleMain Main { get; set; } = new();

    [Authored]
    public ParticleEmission Emission { get; set; } = new();

    [Authored]
    public ParticleShape Shape { get; set; } = new();

    [Authored]
    public ParticleLife Life { get; set; } = new();

    [Authored]
    public float SimulationSpeed { get; set; } = 1;

    /// <summary>Whether new particles may still be emitted.</summary>
    public bool Emitting { get; private set; }

    /// <summary>Whether it is emitting or has live particles. A looping system stays alive until it is stopped.</summary>
    public bool Alive => Emitting || m_Count > 0;

    /// <summary>Alive and driven by the game's time, not by <see cref="Advance"/>.</summary>
    public bool Playing => Alive && !m_ByHand;

    /// <summary>The number of live particles.</summary>
    public int Count => m_Count;

    /// <summary>Seconds that it has been simulated for.</summary>
    internal float Clock { get; private set; }

    /// <summary>In no particular order; renderers may sort them.</summary>
    internal Span<Particle> Particles => m_Particles.AsSpan(0, m_Count);

    /// <summary>Restarts emission; live particles are kept.</summary>
    /// <param name="children">Also plays the systems below it.</param>
    public void Play(bool children = true)
    {
        ForEach(children, static system =>
        {
            system.m_Time = -system.Main.Delay;
            system.m_Owed = 0;
            system.m_ByHand = false;
            system.Emitting = true;
        });
    }

    /// <summary>Stops emitting; live particles are kept.</summary>
    public void Stop(bool children = true) => ForEach(children, static system => system.Emitting = false);

    public void StopAndClear(bool children = true)
    {
        Stop(children);
        Clear(children);
    }

    public void Clear(bool children = true) => ForEach(children, static system => system.m_Count = 0);

    /// <summary>Changes the colour of new and live particles.</summary>
    public void Recolour(Color color)
    {
        Main.Color = Main.OtherColor = color;
        for (int i = 0; i < m_Count; i++)
            m_Particles[i].Color = color;
    }

    /// <summary>Advances manually and suspends automatic updates until <see cref="Play"/>.</summary>
    public void Advance(float seconds, bool children = true, bool restart = false)
    {
        if (restart)
        {
            Clear(children);
            Play(children);
        }

        ForEach(children, static system => system.m_ByHand = true);
        for (float left = seconds; left > 1e-5f; left -= STEP)
            ForEach(children, MathF.Min(left, STEP), static (system, step) => system.Step(step * system.SimulationSpeed));
    }

    protected internal override void WhenEnabled()
    {
        s_All.Add(this);
        if (Main.PlayWhenEnabled)
            Play(children: false);
    }

    protected internal override void WhenDisabled()
    {
        s_All.Remove(this);
        StopAndClear(children: false);
    }

    internal static void AdvanceAll(float seconds)
    {
        for (int i = 0; i < s_All.Count; i++)
        {
            if (!s_All[i].m_ByHand && s_All[i].Alive)
                s_All[i].Step(seconds * s_All[i].SimulationSpeed);
        }
    }

    internal static void Reset()
    {
        s_All.Clear();
        s_NextSeed = 0;
    }

    private void Step(float seconds)
    {
        Clock += seconds;
        Age(seconds);
        if (!Emitting)
            return;
        float before = m_Time;
        m_Time += seconds;
        if (m_Time < 0)
            return;
        bool isOver = m_Time >= Main.Duration;
        Emitting = !isOver || Main.Loop;
        EmitBetween(MathF.Max(before, 0), MathF.Min(m_Time, Main.Duration), MathF.Max(m_Time - Main.Duration, 0), isFirst: before <= 0);
        if (!isOver || !Main.Loop)
            return;
        m_Time %= MathF.Max(Main.Duration, STEP);
        EmitBetween(0, m_Time, rest: 0, isFirst: false);
    }

    /// <summary>
    /// Particles are as old as if they had been emitted in the middle of the frame, so that streams look alike at every frame rate. What
    /// comes first is drawn from its beginning, however short it is.
    /// </summary>
    /// <param name="from">In the system's time.</param>
    /// <param name="to">A burst at the very end belongs to the next loop, if there is one.</param>
    /// <param name="rest">Seconds from there to the end of the frame.</param>
    /// <param name="isFirst">Whether the system has just begun to play.</param>
    private void EmitBetween(float from, float to, float rest, bool isFirst)
    {
        foreach (ParticleBurst burst in Emission.Bursts)
        {
            if (burst.Time >= from && (burst.Time < to || (burst.Time == to && !Emitting)))
                Emit(burst.Count, isFirst ? 0 : to - burst.Time + rest);
        }

        float rate = Emission.Rate.At(to / Main.Duration, .5f);
        for (m_Owed += rate * (to - from); m_Owed >= 1; m_Owed--)
            Emit(1, (m_Owed - 1) / rate + rest);
    }

    private void Emit(int count, float age)
    {
        count = Math.Min(count, Main.MaxParticles - m_Count);
        if (m_Particles.Length < m_Count + count)
            Array.Resize(ref m_Particles, Math.Min(Math.Max(m_Count + count, m_Particles.Length * 2), Main.MaxParticles));
        float share = Maths.Clamp01(m_Time / Main.Duration);
        for (int i = 0; i < count; i++)
        {
            Particle particle = Make(share);
            if (age >= particle.Lifetime)
                continue;
            Move(ref particle, age);
            m_Particles[m_Count++] = particle;
        }
    }

    private Particle Make(float share)
    {
        int number = m_Emitted++;
        (Vector3 place, Vector3 way) = Shape.Pick(m_Random, number);
        place += Vector3.UnitZ * Shape.Lift;
        if (Main.InWorld)
        {
            place = Transform.ToWorld(place);
            way = Transform.DirectionToWorld(way);
        }

        float chance = m_Random.Float(0, 1), scale = Main.Scales ? Transform.LossyScale.X : 1;
        return new Particle
        {
            Place = place,
            Floor = !Main.InWorld ? 0 : float.IsNaN(Main.Floor) ? Transform.Position.Y : Main.Floor,
            Velocity = way * Main.Speed.At(share, m_Random.Float(0, 1)) * (Main.InWorld ? scale : 1),
            Lifetime = MathF.Max(Main.Lifetime.At(share, m_Random.Float(0, 1)), .01f),
            Size = Main.Size.At(share, m_Random.Float(0, 1)) * (Main.KeepsSize ? 1 : scale),
            Rotation = Main.Rotation.At(share, m_Random.Float(0, 1)),
            Spin = Life.Spin.At(0, m_Random.Float(0, 1)),
            Color = Color.Lerp(Main.Color, Main.OtherColor, chance),
            Chance = chance,
            Number = number,
        };
    }

    private void Age(float seconds)
    {
        bool isHeld = Main.Loop && Emitting && Main.Hold < 1;
        for (int i = 0; i < m_Count; i++)
        {
            ref Particle particle = ref m_Particles[i];
            if (!isHeld && particle.Age + seconds >= particle.Lifetime)
            {
                particle = m_Particles[--m_Count];
                i--;
                continue;
            }

            Move(ref particle, seconds);
            if (isHeld)
                particle.Age = MathF.Min(particle.Age, particle.Lifetime * Main.Hold);
        }
    }

    private void Move(ref Particle particle, float seconds)
    {
        particle.Age += seconds;
        if (Life.Round is { } round)
        {
            float passed = seconds * (Life.Speed?.Evaluate(particle.Share) ?? 1);
            particle.OnRound += passed;
            particle.Rotation += particle.Spin * passed;
            particle.Place = PlaceOn(round, in particle);
            return;
        }

        particle.Fallen += (Main.Wind - new Vector3(0, GRAVITY * Main.Gravity, 0)) * seconds;
        Vector3 speed = particle.Velocity * (Life.Speed?.Evaluate(particle.Share) ?? 1) + particle.Fallen;
        particle.Place += speed * seconds;
        particle.Rotation += particle.Spin * seconds;
        if (Life.Orbit is { } orbit)
            Circle(ref particle, orbit.Evaluate(particle.Share) * seconds);
        if (Main.Bounce > 0 && speed.Y < 0 && particle.Place.Y < particle.Floor)
            Land(ref particle, speed.Y, seconds);
    }

    private Vector3 PlaceOn(ParticleRound round, in Particle particle)
    {
        Vector3 place = round.PlaceOf(particle.Number, particle.OnRound);
        float spread = (Life.Spread?.Evaluate(particle.Share) ?? 1) * (Main.InWorld && Main.Scales ? Transform.LossyScale.X : 1);
        place *= new Vector3(spread, spread, Life.Lift?.Evaluate(particle.Share) ?? 1);
        return Main.InWorld ? Transform.Position + Transform.DirectionToWorld(place) : place;
    }

    private void Circle(ref Particle particle, float degrees)
    {
        (Vector3 middle, Vector3 axis) = Main.InWorld ? (Transform.Position, Transform.DirectionToWorld(Vector3.UnitZ)) : (Vector3.Zero, Vector3.UnitZ);
        Quaternion turn = Maths.AngleAxis(degrees, axis);
        particle.Place = middle + Vector3.Transform(particle.Place - middle, turn);
        particle.Velocity = Vector3.Transform(particle.Velocity, turn);
    }

    /// <summary>A hard landing bounces; afterwards the particle rolls until friction stops it.</summary>
    private void Land(ref Particle particle, float speed, float seconds)
    {
        bool isHard = speed < -ROLLING_SPEED;
        float kept = isHard ? Main.Bounce : MathF.Exp(-FRICTION * seconds);
        particle.Place.Y = particle.Floor;
        particle.Fallen.Y -= isHard ? speed * (1 + Main.Bounce) : speed;
        particle.Velocity = particle.Velocity with { X = particle.Velocity.X * kept, Z = particle.Velocity.Z * kept };
        particle.Spin *= kept;
        if (!isHard)
            particle.Rotation += MathF.IEEERemainder(-particle.Rotation, 360) * (1 - MathF.Exp(-SETTLING * seconds));
    }

    private void ForEach(bool children, Action<ParticleSystem> call) => ForEach(children, call, static (system, action) => action(system));

    private void ForEach<T>(bool children, T value, Action<ParticleSystem, T> call)
    {
        call(this, value);
        for (int i = 0; children && i < Transform.ChildCount; i++)
            ForEachBelow(Transform.Child(i), value, call);
    }

    private static void ForEachBelow<T>(Transform place, T value, Action<ParticleSystem, T> call)
    {
        if (place.Object.Get<ParticleSystem>() is { } system)
            call(system, value);
        for (int i = 0; i < place.ChildCount; i++)
            ForEachBelow(place.Child(i), value, call);
    }
}
