namespace Ironvale.Game;

/// <summary>Sets and tests the flags of an attack.</summary>
public static class AttackPropertyMethods
{
    public static void AddAttackProperty(this ref AttackProperties flags, AttackProperties added) => flags |= added;

    /// <summary>True when all of the tested flags are set.</summary>
    public static bool HasAttackProperty(this AttackProperties flags, AttackProperties tested) => (flags & tested) == tested;
}
