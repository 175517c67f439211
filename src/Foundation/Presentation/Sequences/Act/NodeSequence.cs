namespace Ironvale.Game.Act;

/// <summary>An opportunity for one node to hand over to another. Its times are seconds on the clock of their parent.</summary>
public sealed class NodeSequence
{
    public int m_FromID;
    public int m_ToID;

    /// <summary>Negative for an opportunity that is taken when the node has ended.</summary>
    public float m_StartTime;

    /// <summary>Negative for a window that never closes.</summary>
    public float m_EndTime = -1;

    public int GetFromID() => m_FromID;

    public int GetToID() => m_ToID;

    public float GetStartTime() => m_StartTime;

    public float GetEndTime() => m_EndTime;

    public bool IsAvailable(float time) => !IsAvailableOnEnd() && time >= m_StartTime && (time < m_EndTime || HasNegativeEndTime());

    public bool IsAvailableOnEnd() => m_StartTime < 0;

    public bool HasNegativeEndTime() => m_EndTime < 0;

    public override string ToString() => $"NodeSequence({m_FromID},{m_ToID})";
}
