namespace Ironvale.Game.UI;

/// <summary>The places on one side of who is in the middle of a <see cref="CrewLineup"/>, from there to the end. In canvas units.</summary>
/// <param name="start">Half the width of who is in the middle.</param>
internal sealed class LineupWing(float start)
{
    /// <summary>What vehicles cover of each other, and what the people before them may cover, as fractions of their width.</summary>
    private const float TOUCHING = .04f, BEHIND_PEOPLE = .14f;

    private float m_End = start;

    /// <summary>Where the first vehicle begins, and the top of the highest one; 0 without any.</summary>
    private float m_Yard, m_Roof;

    public bool HasVehicles => m_Roof > 0;

    /// <summary>Above the vehicles.</summary>
    public Vector2 Air => new((m_Yard + m_End) / 2, m_Roof);

    /// <returns>How far from the middle of the line this person stands.</returns>
    public float Stand(float width)
    {
        m_End += width;
        return m_End - (width / 2);
    }

    /// <returns>How far from the middle of the line this vehicle stands.</returns>
    public float Park(float width, float top)
    {
        float start = m_End - (width * (HasVehicles ? TOUCHING : BEHIND_PEOPLE));
        if (!HasVehicles)
            m_Yard = start;
        m_Roof = MathF.Max(m_Roof, top);
        m_End = start + width;
        return start + (width / 2);
    }
}
