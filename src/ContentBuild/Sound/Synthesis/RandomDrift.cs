namespace Ironvale.ContentBuild.Sound;

/// <summary>A value that drifts randomly between -1 and 1. Over a loop it returns to its start.</summary>
internal sealed class RandomDrift(float seconds, float loop, Random random)
{
    private readonly float[] m_Turns = [.. Enumerable.Range(0, 1 + (int)Math.Max(1, loop / seconds)).Select(_ => 2 * random.NextSingle() - 1)];

    public float At(float time)
    {
        float period = loop > 0 ? loop : seconds * m_Turns.Length;
        float place = time / period * m_Turns.Length;
        int from = (int)place;
        float share = place - from;
        float smooth = share * share * (3 - 2 * share);
        float before = m_Turns[from % m_Turns.Length];
        return before + (m_Turns[(from + 1) % m_Turns.Length] - before) * smooth;
    }
}
