/*
 * Checks what an absence leads to: return mails, announcements, expired letters, squads with
 * missing cards and tiers changed by raids. The tests act through a player's requests, pass time
 * by moving the server's clock, and use Change or the ledger where a state must be prepared or
 * inspected directly.
 */
using System.Text.Json;
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

/// <summary>What players find who come back, and what others see of them.</summary>
public class ReturnTests : ServerTest
{
    /// <summary>The client repeats a login whose response was lost.</summary>
    [Fact]
    public async Task Each_return_brings_one_mail_however_often_the_login_is_sent()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await player.Send("/user/keep_alive");
        // The results are totals, not additions. One day away is too short for a mail; four days
        // bring the first despite three logins, and four more days bring the second.
        Assert.Equal(0, await Return(logins: 1, days: 1));
        Assert.Equal(1, await Return(logins: 3, days: 4));
        Assert.Equal(2, await Return(logins: 2, days: 4));

        // Lets the days pass, logs in as often as asked and counts the return mails in the
        // mailbox, older ones included.
        async Task<int> Return(int logins, int days)
        {
            Wait(TimeSpan.FromDays(days));
            for (int i = 0; i < logins; i++)
                await player.Login();
            JsonElement mails = (await player.Send("/mail/getMails")).GetProperty("mail_user");
            return mails.EnumerateArray().Count(mail => mail.GetProperty("title").GetString() == "Text_Mail_Return");
        }
    }

    [Fact]
    public async Task A_text_file_reaches_all_players_once()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        string file = Path.Combine(Folder, Announcements.FILE);
        // An empty file must be left in place, as its text may still be on its way. Only the file
        // with text becomes a mail.
        File.WriteAllText(file, "");
        Server.MoveClock(TimeSpan.FromMinutes(2));
        Assert.True(File.Exists(file));
        File.WriteAllText(file, "Dry dock\nThe server moves on Monday.\n");
        Server.MoveClock(TimeSpan.FromMinutes(2));
        // The clock moves once more after the file was due, so a file that was read twice would
        // show up as a second mail.
        Server.MoveClock(TimeSpan.FromMinutes(2));
        // This player joins after the announcement and must not find it in the mailbox.
        ScriptedPlayer newcomer = NewPlayer();
        await newcomer.Login();

        JsonElement mail = Assert.Single((await player.Send("/mail/getMails")).GetProperty("mail_global").EnumerateArray());
        // The first line becomes the title and the rest the description, without the line break at
        // the end.
        Assert.Equal(("Dry dock", "The server moves on Monday."), (mail.GetProperty("title").GetString(), mail.GetProperty("description").GetString()));
        await player.Send("/mail/consume", new { id = mail.GetProperty("id").GetInt32(), messageType = "mail_global" });
        Assert.Empty((await player.Send("/mail/getMails")).GetProperty("mail_global").EnumerateArray());
        Assert.Empty((await newcomer.Send("/mail/getMails")).GetProperty("mail_global").EnumerateArray());
    }

    /// <summary>The client credits a mail's currencies when the player collects it, and may have listed it before it expired.</summary>
    [Fact]
    public async Task A_listed_mail_is_paid_after_its_last_day()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // Both letters are valid for one day, so one ran out 59 days ago and the other yesterday.
        // Only the first is old enough to be deleted.
        int old = await Put(daysAgo: 60), latest = await Put(daysAgo: 2);

        // The restart deletes what is out of date.
        Restart();
        // The deletion may still be running when the restart returns, so this asks up to 100
        // times, 100 ms apart, which gives it about 10 seconds.
        for (int i = 0; i < 100 && await IsStored(old); i++)
            await Task.Delay(100);

        Assert.False(await IsStored(old));
        JsonElement gift = await player.Send("/mail/consume", new { id = latest, messageType = "mail_user" });
        Assert.Equal(70, Currency(gift.GetProperty("cur"))[(int)CurrencyType.HardCurrency]);

        Task<int> Put(int daysAgo) => Server.Ledger.Run(data => Mailbox.Put(
            data,
            player.UserId,
            new Letter("Soup", "") { Currencies = new() { [CurrencyType.HardCurrency] = 70 } },
            Server.Clock.Now - daysAgo * Durations.DAY,
            days: 1));

        Task<bool> IsStored(int id) => Server.Ledger.Run(data => data.First<int>("select count(*) from mail where id = @id", new { id }) > 0);
    }

    /// <summary>A reroll takes back cards that may have been in a battle.</summary>
    [Fact]
    public async Task A_profile_leaves_out_squad_cards_that_are_gone()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        // The state names cards without the number that the reply adds. Of the two, only the card
        // that the player still has may appear, as Troop_Deckhand01.
        await Change(player, static state => state.Played.Statistics.LastSquad.AddRange(["Troop_Deckhand", "Troop_Gone"]));

        JsonElement profile = await player.Send("/user_base/get_user_stats", new { userid = player.UserId, faction = 0 });

        Assert.Equal("Troop_Deckhand01", Assert.Single(profile.GetProperty("last_squad_units").EnumerateArray()).GetString());
    }

    /// <summary>Offers and crates depend on the tier, which the client only reads at login.</summary>
    [Fact]
    public async Task A_tier_lost_by_raids_is_kept_until_the_client_learns_of_it()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await Change(player, static state =>
        {
            (state.Played.Trophies, state.Played.Tier) = (20, 2);
            // The raid takes 14 of the 20 trophies. The 6 that remain are enough for tier 1 only.
            state.Played.Raids.Add(RaidFor(-14));
        });

        // The first login still reports tier 2. Settling the raid does not lower the stored tier
        // either; the next login does, and so the client reads the new tier at once.
        Assert.Equal(2, await LogIn());
        await player.Send("/user_base/process_stolen_resource");
        Assert.Equal(2, (await Server.Ledger.Run(data => PlayerStore.Load(data, player.UserId)!)).Played.Tier);
        Assert.Equal(1, await LogIn());

        async Task<int> LogIn() => (await player.Login()).GetProperty("user").GetProperty("pvp_tier")[0].GetInt32();
    }

    /// <summary>It would not be celebrated, since the client only learns the sum.</summary>
    [Fact]
    public async Task A_tier_reached_only_between_two_raids_is_not_gained()
    {
        ScriptedPlayer player = NewPlayer();
        await player.Login();
        await Change(player, static state =>
        {
            (state.Played.Trophies, state.Played.Tier) = (6, 1);
            // In order, the raids lead from 6 to 20 trophies and back to 6. The 20 in between
            // would be enough for tier 2, but only the sum of 0 may count.
            state.Played.Raids.AddRange([RaidFor(14), RaidFor(-14)]);
        });

        await player.Send("/user_base/process_stolen_resource");

        Assert.Equal(1, (await Server.Ledger.Run(data => PlayerStore.Load(data, player.UserId)!)).Played.Tier);
    }

    /// <summary>
    /// The stars follow from the sign: RaidFor(-14) is a raid that the attacker won with 1 star,
    /// RaidFor(14) one that failed with 0.
    /// </summary>
    private static Raid RaidFor(int trophies) =>
        new() { AttackerId = "", AttackerName = "", AttackerAlliance = "", Stars = trophies < 0 ? 1 : 0, Trophies = trophies };
}
