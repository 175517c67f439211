namespace Ironvale.Server;

/// <summary>The wire values of alliance ranks.</summary>
internal static class AllianceRank
{
    public const int SOLDIER = 10000;
    public const int OFFICER = 11000;
    public const int LEADER = 12000;
}
