namespace Ironvale.Engine;

/// <summary>A transition between two states.</summary>
/// <param name="From">Index of the state in its layer, or <see cref="ANY"/>.</param>
/// <param name="Exit">Normalized exit time (0.9 is shortly before the clip first ends); null to ignore it.</param>
/// <param name="Blend">Cross-fade duration in seconds.</param>
public sealed record AnimatorTransition(int From, int To, AnimatorCondition[] Conditions, float? Exit, float Blend)
{
    public const int ANY = -1;
}
