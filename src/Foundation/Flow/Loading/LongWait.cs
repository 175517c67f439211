using System.Collections;

namespace Ironvale.Game;

/// <summary>Waits for the server or for content.</summary>
public static class LongWait
{
    /// <summary>Waits indefinitely, but logs what for if it takes long, and notifies the player if downloads keep failing.</summary>
    public static IEnumerator For(Func<bool> test, Func<string> what)
    {
        const float LONG = 5;
        double said = Time.RealNow;
        while (!test())
        {
            if (Time.RealNow - said > LONG)
            {
                said = Time.RealNow;
                Log.Warning($"[GameFlowManager] Still waiting for {what()}");
            }

            if (ABMs.IsCutOff() && !UI.ServerScreen.IsOpen())
                UI.ServerScreen.Open(GameClientRPC.ErrorType.Network, RetryDownloads);
            yield return null;
        }

        UI.ServerScreen.Withdraw(RetryDownloads);
    }

    /// <summary>If the server has replaced its content, retrying can't help; new endpoints lead to the new content.</summary>
    private static void RetryDownloads()
    {
        if (ABMs.IsOutdated())
            Modes.Force(GameMode.Hotfix);
        else
            ABMs.TryAgain();
    }
}
