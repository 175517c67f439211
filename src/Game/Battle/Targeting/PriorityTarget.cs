namespace Ironvale.Game;

/// <summary>One weight that makes a particular unit more attractive to one targeting asset.</summary>
public struct PriorityTarget
{
    public const int INVALID_ID = 0;

    private static int s_NextID = 1;

    private int m_UnitID;
    private Weight m_Weight;
    private int m_ID;

    /// <summary>Added to the unit's score; the lowest score is targeted.</summary>
    public enum Weight
    {
        None = 0,
        Flare = -1000000,
        Taunt = -10000,
    }

    public void Init(Unit unit, Weight weight)
    {
        m_ID = s_NextID++;
        m_UnitID = unit.GetID();
        m_Weight = weight;
    }

    public readonly bool IsValid() => m_ID != INVALID_ID;

    public void Invalidate() => m_ID = INVALID_ID;

    public readonly int GetUnitID() => m_UnitID;

    public readonly Weight GetWeight() => m_Weight;

    public readonly int GetID() => m_ID;

    public override readonly string ToString() => IsValid() ? $"{m_ID}-{m_Weight}" : "INVALID";
}
