namespace Ironvale.Engine;

/// <summary>Random numbers that are the same on every machine for the same seed.</summary>
public sealed class Rng
{
    private ulong m_State;

    public Rng(int seed) => Seed(seed);

    /// <summary>The game's common generator. Nobody but the owner of a whole run seeds it.</summary>
    public static Rng Shared { get; } = new(Environment.TickCount);

    /// <summary>Save it and set it again to repeat what follows.</summary>
    public ulong State
    {
        get => m_State;
        set => m_State = value;
    }

    public void Seed(int seed) => m_State = unchecked((ulong)seed * 0x9E3779B97F4A7C15 + 1);

    /// <summary>From min to below max; an empty range gives min.</summary>
    public int Int(int min, int max) => max <= min ? min : (int)(min + (long)(Next() % (ulong)((long)max - min)));

    /// <summary>Both ends may come up.</summary>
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
