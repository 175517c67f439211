namespace Ironvale.Engine;

/// <summary>How particles begin.</summary>
public sealed class ParticleMain
{
    /// <summary>Seconds, after <see cref="Delay"/>.</summary>
    public float Duration = 5;

    public float Delay;
    public bool Loop;

    /// <summary>Seconds each of them lives.</summary>
    public ParticleValue Lifetime = 1;

    /// <summary>Metres a second, outwards.</summary>
    public ParticleValue Speed = 1;

    /// <summary>Metres across.</summary>
    public ParticleValue Size = 1;

    /// <summary>Degrees.</summary>
    public ParticleValue Rotation = 0;

    /// <summary>Each takes a colour between these two.</summary>
    public Color Color = Color.White, OtherColor = Color.White;

    /// <summary>Share of the earth's; below 0 they rise.</summary>
    public float Gravity;

    /// <summary>They stay behind when the system moves.</summary>
    public bool InWorld = true;

    public bool PlayWhenEnabled = true;

    public int Most = 200;
}
