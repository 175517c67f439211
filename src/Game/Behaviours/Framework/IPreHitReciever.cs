namespace Ironvale.Game;

/// <summary>A running behaviour that sees a hit before it is applied to its unit, and may change it.</summary>
public interface IPreHitReciever
{
    /// <summary>Lower values are called first.</summary>
    PreHitPriority HitPriority { get; }

    void OnPreHit(Hit hit);
}
