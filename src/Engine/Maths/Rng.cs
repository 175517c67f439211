namespace Ironvale.Engine;

/// <summary>A random number generator that gives the same sequence on every machine for the same seed.</summary>
public sealed class Rng
{
    private ulong m_State;

    public Rng(int seed) => Seed(seed);

    /// <summary>The shared generator. Only the code that owns the whole run should seed it.</summary>
    public static Rng Shared { get; } = new(Environment.TickCount);

    /// <summary>Save and restore it to repeat a sequence.</summary>
    public ulong State
    {
        get => m_State;
        set => m_State = value;
    }

    public void Seed(int seed) => m_State = unchecked((ulong)seed * 0x9E3779B97F4A7C15 + 1);

    /// <summary>From min (inclusive) to max (exclusive); an empty range returns min.</summary>
    public int Int(int min, int max) => max <= min ? min : (int)(min + (long)(Next() % (ulong)((long)max - min)));

    /// <summary>Both bounds are inclusive.</summary>
    public float Float(float min, float max) => min + (max - min) * ((Next() >> 40) / (float)((1 << 24) - 1));

    public Vector3 InSphere()
    {
        while (true)
        {
            var point = new Vector3(Float(-1, 1), Float(-1, 1), Float(-1, 1));
            if (point.LengthSquared() <= 1)
                return point;
        }
    }

    private ulong Next()
    {
        unchecked
        {
            ulong z = m_State += 0x9E3779B97F4A7C15;
            z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
            z = (z ^ z >> 27) * 0x94D049BB133111EB;
            return z ^ z >> 31;
        }
    }
}
