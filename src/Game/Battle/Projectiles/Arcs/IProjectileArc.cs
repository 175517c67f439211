namespace Ironvale.Game;

/// <summary>A flight curve whose end follows a moving target.</summary>
public interface IProjectileArc
{
    /// <summary>An estimate, made when the arc was built.</summary>
    float GetLength();

    /// <param name="delta">0 at the start, 1 at the target.</param>
    Vector3 CalculateCurvePos(float delta, Vector3 targetPos);
}
