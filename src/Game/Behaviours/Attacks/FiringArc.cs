namespace Ironvale.Game;

/// <summary>The test whether a weapon points at its target.</summary>
internal static class FiringArc
{
    /// <param name="arc">The full width in degrees; 0 or less accepts every direction.</param>
    public static bool Contains(Transform weapon, float arc, Unit target)
    {
        if (arc <= Util.EPSILON)
            return true;
        Vector3 toTarget = target.GetPosition() - weapon.Position;
        Vector3 forward = weapon.Forward;
        Util.NormalizeXZ(ref toTarget);
        Util.NormalizeXZ(ref forward);
        return Vector3.Dot(toTarget, forward) >= Util.Cos(arc / 2);
    }
}
