namespace Ironvale.Game;

/// <summary>Holds by chance.</summary>
/// <remarks>Unused: no sequence has this condition.</remarks>
public sealed class MaybeCondition : ActCondition
{
    /// <summary>From 0 to 1.</summary>
    public float m_Percent = .5f;

    public override bool Evaluate(ActParams parameters) => Rng.Shared.Float(0, 1) < m_Percent;

    public override string ToString() => $"MaybeCondition({m_Percent * 100:0})";
}
