using Ironvale.Game;
using Ironvale.Server;

namespace Ironvale;

/// <summary>Runs the player's own server, which starts while the window opens and the title is shown; it isn't needed earlier.</summary>
internal sealed class OwnServer : IEmbeddedServer, IDisposable
{
    private readonly string m_Folder;
    private readonly Func<LocalServer> m_Start;
    private Task<LocalServer> m_Server;
    private LostWorld? m_Lost;

    /// <param name="folder">The folder for the server's data.</param>
    /// <param name="start">Returns once the server runs.</param>
    public OwnServer(string folder, Func<LocalServer> start)
    {
        m_Folder = folder;
        m_Start = start;
        m_Server = Task.Run(start);
    }

    public string? Failure => m_Server.Exception is { } problem ? StartProblem.Explain(problem.InnerException!, m_Folder) : null;

    /// <summary>Tells the game the server's address whenever it has started.</summary>
    public void Announce() => m_Server.ContinueWith(
        started => Host.Post(() =>
        {
            m_Lost = started.Result.LostWorld;
            PlayCommand.Reach(started.Result.Address, started.Result.Key);

            // The first request of a run takes long; the player would wait for it after the title.
            WebTransfer.Get(started.Result.Address.ToString()).SendInBackground();
        }),
        CancellationToken.None,
        TaskContinuationOptions.OnlyOnRanToCompletion,
        TaskScheduler.Default);

    public void StartAgain()
    {
        m_Server = Task.Run(m_Start);
        Announce();
    }

    public string? FindFullDisk() => StartProblem.ExplainFullDisk(m_Folder);

    public string? TakeNotice()
    {
        LostWorld? lost = m_Lost;
        m_Lost = null;
        return lost == null ? null : StartProblem.Explain(lost);
    }

    public void MoveClock(TimeSpan by) => m_Server.Result.MoveClock(by);

    public void Dispose()
    {
        m_Server.ContinueWith(static _ => { }, TaskScheduler.Default).Wait();
        if (m_Server.IsCompletedSuccessfully)
            m_Server.Result.Dispose();
    }
}
