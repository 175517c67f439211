namespace Ironvale.Engine;

/// <summary>Many particles at once.</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the system began.</summary>
    public float Time;
    public int Count;

    public ParticleBurst()
    {
    }

    public ParticleBurst(float time, int count) => (Time, Count) = (time, count);
}
