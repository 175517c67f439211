namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.INVASION_GET_NEW_OPPONENT_COST"/>.</summary>
public class GetNewOpponentCostRequest
{
    public required int radar_level;
}
