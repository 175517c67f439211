namespace Ironvale.Bench.Play;

/// <summary>A fault of the game that a simulated player has found.</summary>
internal sealed class PlayFault(string message) : Exception(message)
{
    /// <summary>Enough of a stack trace.</summary>
    private const int LINES = 7;

    /// <returns>The description of the fault that ended the play; null if there was none.</returns>
    public static string? Find(Action play)
    {
        try
        {
            play();
            return null;
        }
        catch (Exception fault) when (fault is PlayFault or Interruption or TimeoutException)
        {
            return string.Join("\n      ", fault.Message.Split('\n').Take(LINES));
        }
    }
}
