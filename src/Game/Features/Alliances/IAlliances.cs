namespace Ironvale.Game;

/// <summary>The player's part in an alliance.</summary>
public interface IAlliances
{
    bool HasBeenInAllianceLongEnoughToRequestDonations { get; }

    void HandleAllianceDonationLogs(ServerInterface.AllianceDonationLogs? logs);
}
