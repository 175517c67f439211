namespace Ironvale.Game;

/// <summary>Circles on the ground that are tested several at a time: a crowd makes hundreds, for hundreds of candidates in each search.</summary>
internal sealed class KeepOuts
{
    private float[] m_X = new float[256], m_Y = new float[256], m_SquaredRadius = new float[256];
    private int m_Count;

    public void Clear()
    {
        // The last group may be incomplete; a circle without a radius covers nothing.
        Array.Clear(m_SquaredRadius);
        m_Count = 0;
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
        for (int i = 0; i < m_Count; i += Vector<float>.Count)
        {
            Vector<float> apartX = x - new Vector<float>(m_X, i), apartY = y - new Vector<float>(m_Y, i);
            if (Vector.LessThanAny(apartX * apartX + apartY * apartY, new Vector<float>(m_SquaredRadius, i)))
                return true;
        }

        return false;
    }
}
