using System.Threading.Channels;

namespace Ironvale.Server;

/// <summary>
/// Decides the raids of an absence. A login only queues them, and the game fights them in the background; a server without the game
/// decides them at once by chance. Raids that a shutdown interrupts are taken up at the next login.
/// </summary>
internal sealed class RaidRunner(
    Raiders raiders, RaidProcess process, Ledger ledger, Hub hub, GameClock clock, ServerOptions options, ServerLog log)
    : IWorldActivity, IDisposable
{
    private const string RAIDS_OVER = "raids-over";

    private readonly Channel<string> m_Besieged = Channel.CreateUnbounded<string>();
    private readonly CancellationTokenSource m_Stop = new();
    private Task? m_Work;

    public void LogIn(Request request, long lastSeen)
    {
        Transaction data = request.Data;
        Player player = request.Player;
        raiders.Plan(data, player, lastSeen, request.Now);
        if (options.RaidCommand is not { } command)
        {
            while (raiders.FindNext(data, player) is { } attack)
                raiders.Conclude(data, player, attack, fought: null, request.Now);
        }
        else if (player.Sides.Any(side => side.Siege != null))
        {
            m_Work ??= Task.Run(() => Work(command));
            data.AfterCommit(() => m_Besieged.Writer.TryWrite(player.UserId));
        }
    }

    /// <summary>Returns once the child process has ended.</summary>
    public void Dispose()
    {
        m_Stop.Cancel();
        m_Work?.ContinueWith(_ => m_Stop.Dispose(), TaskScheduler.Default).Wait();
    }

    /// <summary>Players take turns, one raid each.</summary>
    private async Task Work(RaidCommand command)
    {
        await foreach (string userId in m_Besieged.Reader.ReadAllAsync(m_Stop.Token))
        {
            try
            {
                if (await FightNext(command, userId))
                    m_Besieged.Writer.TryWrite(userId);
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                log.Error($"The raids on {userId}", e);
            }
        }
    }

    private async Task<bool> FightNext(RaidCommand command, string userId)
    {
        Raiders.Attack? attack = null;
        await Change(userId, (data, player) =>
        {
            bool wasBesieged = player.Played.Siege != null;
            attack = raiders.FindNext(data, player);

            // The game asked for the report when the player entered the base, and the raids were fought since.
            if (wasBesieged && player.Played is { Siege: null, Raids.Count: > 0 })
                hub.Send(data, Channels.User(userId), Envelope.Of(RAIDS_OVER));
        });
        if (attack == null)
            return false;

        FoughtRaid? fought = await process.Fight(command, attack.Order, m_Stop.Token);
        await Change(userId, (data, player) => raiders.Conclude(data, player, attack, fought, clock.Now));
        return true;
    }

    private Task Change(string userId, Action<Transaction, Player> change) => ledger.Run(data =>
    {
        if (PlayerStore.Load(data, userId) is not { } player)
            return;
        change(data, player);
        PlayerStore.Save(data, player);
    });
}
