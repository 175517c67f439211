namespace Ironvale.Game;

/// <summary>Enters its node in a weighted draw among its siblings.</summary>
public sealed class RandomCondition : ActCondition
{
    public float m_Weight = 10;
}
