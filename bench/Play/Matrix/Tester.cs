using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>The player of the matrix. Each cell finds the account as it was at first.</summary>
internal sealed class Tester : IDisposable
{
    /// <summary>In seconds; the watches wait less for a change to pass.</summary>
    private const double LONG_ENOUGH = 10;

    /// <summary>In seconds; a new login is compared after less.</summary>
    private const double LONGEST_PLAY = 1000;

    private static readonly DateTime s_Start = new(2027, 3, 16, 9, 0, 0, DateTimeKind.Utc);

    private readonly HudWatch m_Hud = new();
    private readonly string[] m_Places;
    private readonly string[] m_Misplaced;
    private readonly Server.Player m_Player;
    private SceneWatch m_Scene = new();

    public Tester(int seed)
    {
        Account account = Account.Of(seed);
        Host = new PlayHost(seed, s_Start, skipTutorial: true);
        Controls = new Controls(Host, account.Side);
        Host.EnterFirstBase();
        if (account.Model != null)
            account.Furnish(Host);
        Change(AccountChanges.MakeRoom);
        Controls.Settle();
        m_Player = Host.ReadPlayer();
        m_Places = [.. ProgressWatch.Places];
        m_Misplaced = [.. Misplaced];
    }

    public PlayHost Host { get; }

    public Controls Controls { get; }

    /// <summary>The pages, tips and crates in front of the base.</summary>
    public string Opened => PlayHost.IsLoading ? "a load" : string.Join(", ",
    [
        .. Pages, .. World.All<BaseTooltip>().Where(static tip => tip.IsOpen()).Select(static tip => tip.Object.Path),
        .. CargoManager.IsCargoSequenceActive ? (string[])["a crate"] : [],
    ]);

    /// <summary>Without messages, which close by themselves.</summary>
    private IEnumerable<string> Pages => ProgressWatch.Places.Except([.. m_Places, $"{ScreenType.ToastScreen}"]);

    private static IEnumerable<string> Misplaced => BaseSteps.Buildings
        .Where(static building => building.GetUnit() == null || !PlayerBaseMoveManager.ValidateMove(building.GetPosition(), building))
        .Select(static building => $"{building} at {building.GetPosition()}");

    public void Dispose() => Host.Dispose();

    /// <summary>Takes the way out as a player would, and checks what is left.</summary>
    /// <exception cref="PlayFault">There is no way out, or something is left.</exception>
    public void Leave()
    {
        Host.IsStalled = false;
        Input.Inject.Release();
        Controls.Do(GameMode.Base, static () => { });
        m_Hud.Check(LONG_ENOUGH);
        m_Scene.Check(LONG_ENOUGH);
        Forbid("Left open", Pages);
        CheckPlaces();
        if (Summarize(Host.ReadPlayer()) == Summarize(m_Player))
            return;
        new LoginWatch(Host).Check(LONGEST_PLAY);
        StartOver();
    }

    /// <exception cref="PlayFault">A building stands where it couldn't be built.</exception>
    public void CheckPlaces() => Forbid("Misplaced", Misplaced.Except(m_Misplaced));

    /// <summary>Restores the account.</summary>
    public void StartOver()
    {
        Change(request =>
        {
            // The time since then is no absence in which raiders could come.
            foreach (Side side in m_Player.Sides)
                side.LastLogin = request.Now;
            m_Player.Stored = null;
            PlayerStore.Save(request.Data, m_Player);
        });
        Controls.Settle();
        m_Scene = new SceneWatch();
        m_Scene.Check(LONG_ENOUGH);
    }

    /// <summary>Changes the account, and restarts the game to let it know.</summary>
    public void Change(Action<Request> change)
    {
        Host.ChangePlayer(change);
        Restart();
    }

    public void Restart()
    {
        Host.Restart(TimeSpan.FromMinutes(1));
        EntryPrompts.Enabled = false;
        Host.RunUntil(static () => !PlayHost.IsLoading);
    }

    private static void Forbid(string problem, IEnumerable<string> causes)
    {
        if (causes.ToArray() is { Length: > 0 } found)
            throw new PlayFault($"{problem}: {string.Join(", ", found)}");
    }

    /// <summary>Covers what would change the following cells.</summary>
    private static string Summarize(Server.Player player) => string.Join(' ',
    [
        $"{player.Faction} {player.AllianceId} {player.Played.BaseArea}", .. player.Wallet.Amounts.Select(static amount => $"{amount}"),
        .. player.Belongings.Cards.Select(static entry => $"{entry.Key} {entry.Value.Level} {entry.Value.Rank} {entry.Value.Spare}"),
        .. player.Played.Buildings.Select(static entry => $"{entry.Key} {entry.Value.Type} {entry.Value.X} {entry.Value.Z} {entry.Value.WorkStarted}"),
    ]);
}
