namespace Ironvale.Game;

/// <summary>Circles on the ground that are tested several at a time: a crowd makes hundreds, for hundreds of candidates in each search.</summary>
internal sealed class KeepOuts
{
    private float[] m_X = new float[256], m_Y = new float[256], m_SquaredRadius = new float[256];
    private int m_Count;

    /// <summary>Where the group begins that covered the last place: in a crowd, it often covers the next one, too.</summary>
    private int m_LastHit;

    public void Clear()
    {
        // The last group may be incomplete; a circle without a radius covers nothing.
        Array.Clear(m_SquaredRadius, 0, m_Count);
        m_Count = m_LastHit = 0;
    }

    public void Add(Vector2 center, float radius)
    {
        if (m_Count == m_X.Length)
        {
            Array.Resize(ref m_X, 2 * m_Count);
            Array.Resize(ref m_Y, 2 * m_Count);
            Array.Resize(ref m_SquaredRadius, 2 * m_Count);
        }

        (m_X[m_Count], m_Y[m_Count], m_SquaredRadius[m_Count]) = (center.X, center.Y, radius * radius);
        m_Count++;
    }

    /// <summary>Whether a place lies within any of the circles.</summary>
    public bool Cover(Vector2 place)
    {
        var x = new Vector<float>(place.X);
        var y = new Vector<float>(place.Y);
        if (GroupCovers(m_LastHit, x, y))
            return true;
        for (int i = 0; i < m_Count; i += Vector<float>.Count)
        {
            if (!GroupCovers(i, x, y))
                continue;
            m_LastHit = i;
            return true;
        }

        return false;
    }

    private bool GroupCovers(int start, Vector<float> x, Vector<float> y)
    {
        Vector<float> apartX = x - new Vector<float>(m_X, start), apartY = y - new Vector<float>(m_Y, start);
        return Vector.LessThanAny(apartX * apartX + apartY * apartY, new Vector<float>(m_SquaredRadius, start));
    }
}
