namespace Ironvale.Engine;

/// <summary>A way from one state to another.</summary>
/// <param name="From">Place of the state in its layer; <see cref="ANY"/> for all.</param>
/// <param name="Exit">How often the clip must have run through, 0.9 being shortly before its first end; none to ignore it.</param>
/// <param name="Blend">Seconds during which both states are seen.</param>
public sealed record AnimatorTransition(int From, int To, AnimatorCondition[] Conditions, float? Exit, float Blend)
{
    public const int ANY = -1;
}
