namespace Ironvale.Game;

/// <summary>The hooks through which a developer build may bend the rules.</summary>
public static class CheatManager
{
    /// <summary>The factor on a hit's change of health.</summary>
    public static float ScaleDamage(Hit hit) => 1;
}
