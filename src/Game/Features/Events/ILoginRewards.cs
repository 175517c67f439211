/*
 * Takes the progress of the login calendars from the server's data.
 */
namespace Ironvale.Game;

/// <summary>The login calendars.</summary>
public interface ILoginRewards
{
    void Initialize(ServerInterface.LoginRewardProgress[] progress);
}
