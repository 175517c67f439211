using Ironvale.Game;
using Ironvale.Server;

namespace Ironvale;

/// <summary>
/// Runs the player's own server, which starts while the title is shown. It isn't needed earlier, and would delay the opening of the window.
/// </summary>
/// <param name="folder">The folder for the server's data.</param>
/// <param name="start">Returns once the server runs.</param>
internal sealed class OwnServer(string folder, Func<LocalServer> start) : IEmbeddedServer, IDisposable
{
    private Task<LocalServer>? m_Server;
    private LostWorld? m_Lost;

    public string? Failure => m_Server?.Exception is { } problem ? StartProblem.Explain(problem.InnerException!, folder) : null;

    /// <summary>Tells the game the server's address as soon as it runs.</summary>
    public void Start()
    {
        m_Server = Task.Run(start);
        m_Server.ContinueWith(
            started => Host.Post(() => Announce(started.Result)),
            CancellationToken.None,
            TaskContinuationOptions.OnlyOnRanToCompletion,
            TaskScheduler.Default);
    }

    public string? FindFullDisk() => StartProblem.ExplainFullDisk(folder);

    public string? TakeNotice()
    {
        LostWorld? lost = m_Lost;
        m_Lost = null;
        return lost == null ? null : StartProblem.Explain(lost);
    }

    public void MoveClock(TimeSpan by) => m_Server!.Result.MoveClock(by);

    public void Dispose()
    {
        m_Server?.ContinueWith(static _ => { }, TaskScheduler.Default).Wait();
        if (m_Server is { IsCompletedSuccessfully: true })
            m_Server.Result.Dispose();
    }

    private void Announce(LocalServer server)
    {
        m_Lost = server.LostWorld;
        PlayCommand.Reach(server.Address, server.Key);

        // The first request of a run takes long; the player would wait for it after the title.
        WebTransfer.Get(EndpointManager.GetEndpointURL()).SendInBackground();
    }
}
