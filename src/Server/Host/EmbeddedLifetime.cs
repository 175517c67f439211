using Microsoft.Extensions.Hosting;

namespace Ironvale.Server;

/// <summary>
/// A host lifetime that ignores process signals: the code that started the server also stops it, and an embedding game's shutdown must
/// not be intercepted.
/// </summary>
internal sealed class EmbeddedLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
