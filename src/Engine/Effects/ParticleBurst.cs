namespace Ironvale.Engine;

/// <summary>Emits many particles at once.</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the system starts.</summary>
    public float Time;
    public int Count;

    public ParticleBurst()
    {
    }

    public ParticleBurst(float time, int count)
    {
        Time = time;
        Count = count;
    }
}
