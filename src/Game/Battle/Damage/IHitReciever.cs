namespace Ironvale.Game;

/// <summary>A component or behaviour that reacts after a hit has changed its unit's health.</summary>
public interface IHitReciever
{
    void OnHit(Hit hit);
}
