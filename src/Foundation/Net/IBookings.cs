namespace Ironvale.Game;

/// <summary>
/// What the game has added to or taken from the player's balances by itself. The wallet keeps it when the response to an earlier request
/// brings the server's balances.
/// </summary>
public interface IBookings
{
    /// <summary>Returns the bookings that a request created now reports.</summary>
    long[] GetBookings();

    /// <summary>Runs the handler of a response, whose balances lack what was booked after its request.</summary>
    bool HandleResponse(long[] reported, Func<bool> handler);
}
