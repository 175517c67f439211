namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.UNIT_RANK_UP"/>.</summary>
public class RankupRequest
{
    public required string coreid;
}
