namespace Ironvale.Game;

/// <summary>An attack whose projectile only a limited number of units may fire at the same time.</summary>
public interface ITokenAttack
{
    /// <summary>Below 1 when the attack needs no token.</summary>
    int GetTokenCount();

    /// <summary>Null when the attack needs no token.</summary>
    Template? GetProjectilePrefab();

    Unit? GetUnit();
}
