/*
 * Keeps the first logged error that a cut connection doesn't explain, and throws it as a PlayFault
 * when Check is called, not inside the log callback.
 */
using System.Text.RegularExpressions;

namespace Ironvale.Bench.Play;

/// <summary>Finds logged errors other than those of a lost connection.</summary>
internal sealed partial class ErrorWatch(Weather weather)
{
    private const int STACK_LINES = 12;

    private string m_LastError = "";
    private string? m_Fault;

    public void Listen(string text, string stack, LogKind kind)
    {
        if (kind < LogKind.Error)
            return;
        // Connection errors are excused only if the weather has cut the connection; otherwise they
        // are faults too. Later faults don't replace the first.
        if (!weather.WasCutOff || !IsAboutConnection(text))
            m_Fault ??= string.Join('\n', stack.Split('\n').Take(STACK_LINES).Prepend($"Logged: {text}"));
        // Set after the test, which needs the previous error, and also for excused ones.
        m_LastError = text;
    }

    public void Check()
    {
        if (m_Fault != null)
            throw new PlayFault(m_Fault);
    }

    /// <summary>A transfer without any response has the code 0.</summary>
    [GeneratedRegex(
        @"^\[RPCRequest\] Complete .* response code 0$|^\[RPCRequest\] .* can't be decrypted|^OnTrySaveReplay is error|^BuyoutGachaManager : Current Request"
        + @"|^\[GameClientRPC\] \S+ +timed out|^\[EndpointManager\] Failed to download|^Failed to download file / URL .* Error|^\[Elogs\] Error sending"
        + @"|^\[Game Analytics\] aws")]
    private static partial Regex FailedTransfer();

    /// <summary>
    /// A "FAILED, resetting game state" counts only directly after a failed transfer; after any
    /// other error it is a fault.
    /// </summary>
    private bool IsAboutConnection(string text) =>
        FailedTransfer().IsMatch(text) || (text.EndsWith("FAILED, resetting game state", StringComparison.Ordinal) && FailedTransfer().IsMatch(m_LastError));
}
