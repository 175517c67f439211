namespace Ironvale.Bench.Play;

/// <summary>Hands the player's requests to the server's features without a game in between. All of a visit is one transaction.</summary>
internal sealed class Desk(GameServer server, Transaction data, Player player, long now)
{
    private readonly Router m_Router = server.GetService<Router>();

    public DesignTables Tables { get; } = server.GetService<DesignTables>();

    public Transaction Data => data;

    public Player Player => player;

    public Belongings Own => player.Belongings;

    /// <summary>It only moves with <see cref="Pass"/>.</summary>
    public long Now { get; private set; } = now;

    public Standing Look() => new(Tables, player, Now);

    public void Pass(double seconds) => Now += (long)Math.Ceiling(seconds);

    public T Send<T>(string path, object? body = null)
        where T : BaseServerResponse => (T)Ask(path, body)!;

    public void Send(string path, object? body = null) => Ask(path, body);

    /// <summary>Lets the player's allies act, as the server does from time to time while somebody is there.</summary>
    public void MeetAllies() => Do(request => server.GetService<AllianceLife>().TickPlayer(request));

    private BaseServerResponse? Ask(string path, object? body)
    {
        BaseServerResponse? response = null;
        Do(request => response = m_Router.Find(path)!(request), body);
        return response;
    }

    private void Do(Action<Request> work, object? body = null)
    {
        work(new Request(data, player, Server.Fields.Parse(body == null ? "{}" : MessageJson.Write(body)), Now) { Language = "en" });
        PlayerStore.Save(data, player);
    }
}
