using System.Text.Json;
using Ironvale.Game.UI;

namespace Ironvale.Tests;

/// <summary>The alliance screens, with a second real player who acts through the server's requests.</summary>
public class AllianceTests : WholeGameTest
{
    private const string NAME = "{0} [b]Soup{n}";
    private const string CARD = "Troop_Deckhand";

    protected override bool IsPopulated => false;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private static IRosterItem Card => Wallet.GetRosterItemByName(CARD)!;

    private static long Tokens => CurrencyManager.Instance.GetAmountOf(CurrencyType.Alliance);

    [Fact]
    public async Task A_founder_takes_a_member_in_exchanges_cards_with_them_and_puts_them_ashore()
    {
        EnterBase();
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 40, "test"));
        EnterBaseAgain();
        Found();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        await bo.Send("/alliance/joinPublicAlliance", new { allianceid = Wallet.GetPlayerAlliance() });
        await bo.Send(Routes.DEV_ADD_UNITS_BY_LEVEL, new { units = new[] { new { coreid = CARD, amount = 5, level = 1 } } });
        ServerInterface.GiveCard(CARD, 3, 1);
        Pass(TimeSpan.FromHours(9));
        await bo.Login();
        await bo.Send("/alliance/startDonation", new { coreid = CARD });
        RunUntil(static () => World.Find("AllianceLogRequest*/Give") != null, 60);
        AssertTextsFit(AllianceScreen.Get()!);
        LocUtil.SetLanguage("en");

        Do("AllianceLogRequest*/Give");
        Assert.Equal((2, 2, 1), (Card.GetCount(), Tokens, Wallet.GetDonationTotal()));

        // The server has no spare card left, although the game still counts two.
        ChangePlayer(static player => player.Belongings.Cards[CARD].Spare = 0);
        Do("AllianceLogRequest*/Give");
        Assert.Equal((2, 2, 1), (Card.GetCount(), Tokens, Wallet.GetDonationTotal()));

        ServerInterface.StartDonationRequest(Card.GetID());
        WaitForServer();
        JsonElement requests = (await bo.Send("/alliance/getDonations")).GetProperty("donations");
        long own = requests.EnumerateArray().Single(request => request.GetProperty("userid").GetString() != bo.UserId).GetProperty("id").GetInt64();
        await bo.Send("/alliance/donate", new { donationid = own });
        RunUntil(static () => Card.GetCount() == 3);

        Do("Home/Tabs/Members");
        AllianceMemberListItem Row() => World.All<AllianceMemberListItem>().Single(row => row.Member.userid == bo.UserId);
        Row().OnSelected();
        Idle();
        Do("Card/Promote");
        Assert.Equal((int)PlayerWallet.Rank.Officer, Row().Member.rank);
        Row().OnSelected();
        Idle();
        Do("Card/Kick");
        Assert.Null(Wallet.GetAllianceMember(bo.UserId));

        Do("Summary/Leave");
        Do("Buttons/Leave");
        Assert.Equal((0, 0), (Wallet.GetPlayerAlliance(), Tokens));
        Assert.True(NonCombatHud.Get()!.IsOpen());
        Assert.DoesNotContain(Lines, static line => line.Kind is LogKind.Error or LogKind.Exception);
    }

    [Fact]
    public async Task Old_lines_come_back_once_after_a_restart_and_are_gone_for_a_kicked_member()
    {
        EnterBase();
        using var bo = new ScriptedPlayer(Server.Address, KEY);
        await bo.Login();
        ChangePlayer(static player => player.Wallet.Change(FactionCurrency.HardCurrency, 40, "test"), bo.UserId);
        JsonElement founded = await bo.Send(
            "/alliance/create", new { name = "The Galley", description = "Soup", faction = 0, banner = 1, language = 0, visibility = 0, pvpTier = 0 });
        AllianceUIManager.OpenAllianceScreen();
        AllianceUIManager.Get()!.JoinAlliance(founded.GetProperty("id").GetInt32());
        RunUntil(static () => AllianceChatManager.Instance.Initialized && World.Find("Chat/Input") != null);
        Idle();
        string[] lines = [NAME, "こんにちは " + new string('W', 130)];
        foreach (string line in lines)
            Say(line);

        RestartGame();
        Pass(TimeSpan.FromHours(30));
        EnterBase();
        RunUntil(static () => AllianceChatManager.Instance.RetrievedEntireHistory);
        Idle();
        Do("ChatWidget/Line");
        Assert.Equal(lines, AllianceChatManager.Instance.GetSortedCachedMessages().Select(static message => message.Message).Reverse());
        Assert.Equal(2, World.All<ChatEntry>().Count(static row => row.IsRunning));
        Assert.All(SocialScreen.Get()!.Object.GetAllBelow<Text>(), static text => Assert.False(text.IsClipped(), text.Value));

        await bo.Login();
        await bo.Send("/alliance/kickUser", new { userid = Wallet.GetUserID() });
        RunUntil(static () => World.Find("Social/Page/Chat/NoAlliance") != null);
        Assert.Empty(AllianceChatManager.Instance.GetSortedCachedMessages());
        World.Copy(Resources.Load<Template>("Popups/ConfirmationScreen")!);
        SocialScreen.Get()!.Close();
        RunUntil(static () => ConfirmationScreen.Instance!.DescriptionText!.Value == LocUtil.Localize("Text_Alliance_KickedMessage"));
    }

    private void Found()
    {
        Idle();
        Do("NonCombatHUD/LowerRight/Alliance");
        Do("Splash/Yes");
        Do("Page/Tabs/Create");
        Type("Form/Name", "no");
        Type("Form/Description", "Soup first");
        Do("Create/Found");
        Assert.Equal(0, Wallet.GetPlayerAlliance());

        World.Find("Form/Name")!.Get<InputField>()!.Value = NAME;
        Do("Create/Found");
        Assert.Equal(NAME, World.Find("Home/Summary/Name")!.Get<Text>()!.Value);
        Assert.Equal(0, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
    }

    private void Type(string field, string text)
    {
        Do(field);
        Input.Inject.Type(text);
        RunUntil(static () => !Input.Inject.IsBusy);
    }

    private void Say(string line)
    {
        Type("Chat/Input", line);
        Do("Chat/Send");
        RunUntil(() => AllianceChatManager.Instance.FindLatestMessage()?.Message == line);
    }
}
