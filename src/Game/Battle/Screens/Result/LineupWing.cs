namespace Ironvale.Game.UI;

/// <summary>The places on one side of who is in the middle of a <see cref="CrewLineup"/>, from there to the end. In canvas units.</summary>
/// <param name="start">Half the width of who is in the middle.</param>
internal sealed class LineupWing(float start)
{
    /// <summary>
    /// What the people before a vehicle may cover of it, and what a flyer's image may share with that of a vehicle, as fractions of the outer one's
    /// width. No outlines of two vehicles meet, whichever they are.
    /// </summary>
    private const float BEHIND_PEOPLE = .03f, ABOVE_VEHICLE = .1f;

    private float m_End = start;
    private bool m_HasVehicles;

    /// <returns>How far from the middle of the line this person stands.</returns>
    public float Stand(float width)
    {
        m_End += width;
        return m_End - (width / 2);
    }

    /// <returns>How far from the middle of the line this vehicle stands, or flies.</returns>
    public float Park(float width, bool isFlying)
    {
        float start = m_End - (width * (!m_HasVehicles ? BEHIND_PEOPLE : isFlying ? ABOVE_VEHICLE : 0));
        m_HasVehicles = true;
        m_End = start + width;
        return start + (width / 2);
    }
}
