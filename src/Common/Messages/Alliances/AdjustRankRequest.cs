namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_ADJUST_RANK"/>.</summary>
public class AdjustRankRequest
{
    public required string userid;
    public required int newRank;
}
