namespace Ironvale.ContentBuild.Data;

/// <summary>A weapon's rate of fire as shown on its card.</summary>
internal static class FireRate
{
    private const double FAST = 1.2;
    private const double AVERAGE = 1.6;

    public static DisplayHitRate GetHitRate(DesignRow row) =>
        row.Choice<AttackProperties>("Attack").HasFlag(AttackProperties.Beam) ? DisplayHitRate.Sustained
        : row.Number("Beat") <= FAST ? DisplayHitRate.Fast
        : row.Number("Beat") <= AVERAGE ? DisplayHitRate.Avg
        : DisplayHitRate.Slow;
}
