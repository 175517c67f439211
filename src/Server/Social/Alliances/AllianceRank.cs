namespace Ironvale.Server;

/// <summary>The ranks of an alliance, as they travel.</summary>
internal static class AllianceRank
{
    public const int SOLDIER = 10000;
    public const int OFFICER = 11000;
    public const int LEADER = 12000;
}
