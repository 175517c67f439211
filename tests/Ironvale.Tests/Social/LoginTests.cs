/*
 * Checks how a device gets its account, keeps it across restarts and ties it to the player's
 * sign-in identity, and how requests behave while the server is away. Most tests use LogIn for the
 * complete login, while two drive steps of the flow by hand to look at the state in between.
 * RestartGame stands for closing and reopening the game on the same device, so whatever is equal
 * afterwards must have been saved or fetched again.
 */
namespace Ironvale.Tests;

public class LoginTests : OnlineTest
{
    [Fact]
    public void A_new_player_gets_an_account_and_finds_it_again()
    {
        LogIn();
        PlayerWallet wallet = PlayerWallet.Get()!;
        string id = wallet.GetUserID();
        long oil = CurrencyManager.Instance.GetAmountOf(CurrencyType.Oil);
        Assert.NotEmpty(id);
        Assert.True(oil > 0);
        Assert.Equal(GameMode.None, GameFlowManager.GetMode());
        Assert.True(GameFlowManager.IsChangingModes());

        RestartGame();
        LogIn();
        Assert.Equal((id, oil), (PlayerWallet.Get()!.GetUserID(), CurrencyManager.Instance.GetAmountOf(CurrencyType.Oil)));
        // The password must not appear in the collected lines, not even after two logins.
        Assert.DoesNotContain(Lines, line => line.Text.Contains(AccountsManager.GetBraskPlayerPassword(), StringComparison.Ordinal));
    }

    /// <summary>Such a device switches its content first, and then logs in again.</summary>
    [Fact]
    public void A_new_device_keeps_its_first_account()
    {
        GameFlowManager flow = GameFlowManager.Get();
        Finish(flow.Run(GameFlowManager.InitializeEndpoints()));
        // A single pass of the login update leaves no wallet, but the account id already exists.
        // The restart has to reuse that id instead of asking for another account.
        Finish(flow.Run(flow.LoginFlowUpdate()));
        Assert.Null(PlayerWallet.Get());
        string id = AccountsManager.GetBraskPlayerID();
        Assert.NotEmpty(id);

        RestartGame();
        LogIn();
        Assert.Equal(id, PlayerWallet.Get()!.GetUserID());
    }

    /// <summary>A device without an account, and one whose account no longer exists on the server.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("sunken")]
    public void The_first_login_ties_the_account_to_the_players_identity(string known)
    {
        // The id is planted before AccountsManager is created and initialised. An empty one means
        // no account, and "sunken" is one the server does not know.
        AccountsManager.SetBraskPlayerID(known);
        World.Create("Accounts").Add<SocialLinkManager>().Object.Add<AccountsManager>();
        Finish(GameFlowManager.Get().Run(GameFlowManager.InitializeEndpoints()));
        string? linked = null;
        // Null means no reply yet, and an empty id means the identity has no account. The
        // assertion below needs the empty one, which proves that the link is made by the login
        // that follows.
        AccountsManager.Instance!.Init(reply => linked = reply?.userid);
        RunUntil(() => linked != null);
        Assert.Empty(linked!);
        LogIn();

        ISignIn identity = Host.Services.FirstParty;
        ServerInterface.GetSavedSocialLinkForBrask(SocialLinkManager.FIRST_PARTY, identity.UserId, reply => Note(reply.userid));
        RunUntil(() => linked!.Length > 0);
        Assert.Equal(PlayerWallet.Get()!.GetUserID(), linked);

        bool Note(string? id)
        {
            // An empty id becomes "nobody" so that the wait for a non-empty value ends and the
            // comparison fails with a readable value.
            linked = id is { Length: > 0 } ? id : "nobody";
            return true;
        }
    }

    [Fact]
    public void Requests_go_out_in_order_and_survive_a_server_that_restarts()
    {
        LogIn();
        List<string> answers = [];
        int port = Server.Address.Port;
        Server.Dispose();
        ServerInterface.ChangeName("Captain Rook", reply => Add(answers, $"name {reply.name_accepted}"));
        ServerInterface.RequestStats(PlayerWallet.Get()!.GetUserID(), 0, reply => Add(answers, $"stats {reply.user_info?.name}"));
        // Three steps, a tenth of a second of game time, let the requests meet the missing server
        // before it comes back on the same port.
        for (int i = 0; i < 3; i++)
            Host.Step(1 / 30.0);
        StartServer(port);
        RunUntil(() => answers.Count == 2);

        // The statistics already carry the new name, so the rename was also handled first by the
        // server, not just answered first.
        Assert.Equal(["name True", "stats Captain Rook"], answers);
    }

    private static bool Add(List<string> answers, string answer)
    {
        // The reply handlers have to return a bool, which List.Add does not provide.
        answers.Add(answer);
        return true;
    }
}
