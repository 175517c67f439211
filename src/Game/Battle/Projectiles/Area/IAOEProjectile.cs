namespace Ironvale.Game;

/// <summary>A shot that hits an area; attacks and spells adjust the area right after spawning it.</summary>
public interface IAOEProjectile
{
    AOEProjectileHitBox HitBox { get; }
}
