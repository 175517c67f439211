namespace Ironvale.Game;

/// <summary>The player's part in an alliance.</summary>
public interface IAlliances
{
    void HandleAllianceDonationLogs(ServerInterface.AllianceDonationLogs? logs);
}
