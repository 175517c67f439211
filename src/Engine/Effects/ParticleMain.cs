namespace Ironvale.Engine;

/// <summary>The main settings of a particle system and its particles' start values.</summary>
public sealed class ParticleMain
{
    /// <summary>In seconds, after <see cref="Delay"/>.</summary>
    public float Duration = 5;

    public float Delay;
    public bool Loop;

    /// <summary>In seconds.</summary>
    public ParticleValue Lifetime = 1;

    /// <summary>The share of their life at which the particles of a looping system stop ageing until it is stopped; 1 if they never do.</summary>
    public float Hold = 1;

    /// <summary>Metres per second.</summary>
    public ParticleValue Speed = 1;

    /// <summary>Diameter in metres.</summary>
    public ParticleValue Size = 1;

    /// <summary>In degrees.</summary>
    public ParticleValue Rotation = 0;

    /// <summary>Each particle gets a random colour between these two.</summary>
    public Color Color = Color.White, OtherColor = Color.White;

    /// <summary>A multiple of Earth's gravity; negative values make particles rise.</summary>
    public float Gravity;

    /// <summary>Metres per second that the wind adds each second.</summary>
    public Vector3 Wind;

    /// <summary>The share of its speed with which a particle bounces off the <see cref="Floor"/>; 0 lets it fall through.</summary>
    public float Bounce;

    /// <summary>A height in the world; by default that of the system.</summary>
    public float Floor = float.NaN;

    /// <summary>Simulates in world space, so particles stay behind when the system moves.</summary>
    public bool InWorld = true;

    /// <summary>Size and speed follow the scale of the object at the time of emission.</summary>
    public bool Scales;

    /// <summary>Only the speed follows it.</summary>
    public bool KeepsSize;

    public bool PlayWhenEnabled = true;

    public int MaxParticles = 200;
}
