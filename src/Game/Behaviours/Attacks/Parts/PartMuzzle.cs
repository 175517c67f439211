namespace Ironvale.Game;

/// <summary>Finds the joint that a shooting passive fires from.</summary>
internal static class PartMuzzle
{
    /// <summary>The named joints take turns. Without any, or when one is missing, shots start at the unit's root.</summary>
    public static Transform Find(UnitProcess shooter, string[] locators, int index)
    {
        if (locators.Length > 0)
        {
            string name = locators[index % locators.Length];
            if (shooter.GetUnit().FindJoint(name) is { } locator)
                return locator;
            Log.Error($"{shooter.Name} ActionShootBehaviour: Can't find locator {name}");
        }

        return shooter.GetUnit().GetRootTransform();
    }
}
