using Microsoft.Extensions.Hosting;

namespace Ironvale.Server;

/// <summary>
/// Leaves the signals of the process alone: whoever started the server also ends it, and a game's own end must not
/// be caught here.
/// </summary>
internal sealed class QuietLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
