/*
 * Listens to the log while enabled and shows an exception's text and stack on the server screen.
 * While that screen is open, later exceptions are ignored, so the first message stays readable.
 */
namespace Ironvale.Game;

/// <summary>Shows an error to the player and returns to the login.</summary>
public sealed class ExceptionHandler : Behaviour
{
    protected override void WhenEnabled() => Log.Line += HandleLog;

    protected override void WhenDisabled() => Log.Line -= HandleLog;

    private static void HandleLog(string text, string stack, LogKind kind)
    {
        if (kind != LogKind.Exception || UI.ServerScreen.IsOpen())
            return;
        UI.ServerScreen.Open(GameClientRPC.ErrorType.Exception, GameClientRPC.ResetContent);
        UI.ServerScreen.SetMessageText($"{text}\n{stack}");
    }
}
