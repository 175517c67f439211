namespace Ironvale.Server;

/// <summary>A text log of every wallet change: the quickest way to find a wrong price.</summary>
internal sealed class Journal(string folder, GameClock clock) : IDisposable
{
    private readonly RollingFile m_File = new(Path.Combine(folder, "wallets.log"));

    /// <summary>Writes the wallet's changes after the commit.</summary>
    public void Note(Transaction data, Player player)
    {
        string[] changes = player.Wallet.TakeJournal();
        if (changes.Length == 0)
            return;

        long now = clock.Now;
        data.AfterCommit(() =>
        {
            foreach (string change in changes)
                m_File.Append($"{now} {player.UserId} {change}");
        });
    }

    public void Forget(string userId) => m_File.Remove(line => line.Contains(userId, StringComparison.Ordinal));

    public void Dispose() => m_File.Dispose();
}
