/*
 * Checks which news the server gives a player as time and progress move on, speaking to it through
 * ScriptedPlayer without the game client. One test moves the clock to either side of a change of
 * events and fetches the list. The other fetches it, lets the player outgrow an offer, applies the
 * pushed changes to its own copy and compares that with a second fetch. Both read "featureNews"
 * and "news" together, since an item may be in either list.
 */
using System.Text.Json;
using Ironvale.Server.Tests;

namespace Ironvale.Tests;

public sealed class NewsTests : LivingWorldTest
{
    /// <summary>The next event's preview begins before the present one ends, and rewards can be collected after it.</summary>
    [Theory]
    [InlineData(-1, "Text_Event_Regatta")]
    [InlineData(1, "Text_Event_Derby")]
    public async Task Around_a_change_of_events_only_the_running_one_is_in_the_news(int hoursAfterChange, string expected)
    {
        const int EVENT_NEWS = 0;
        ScriptedPlayer player = await NewPlayer();
        Tables.Calendar.MoveOn(UnixTime.ToDate(Server.Clock.Now));
        // MoveClock takes a span, so the present time is subtracted from the target. With -1 the
        // clock stops an hour before the Derby starts, when the Regatta is still expected; with 1
        // it is an hour into the Derby.
        Server.MoveClock(Tables.Events.Get("Event_Derby")!.StartDateTime.AddHours(hoursAfterChange) - UnixTime.ToDate(Server.Clock.Now));
        await player.Login();

        JsonElement news = await player.Send(Routes.NEWS_GET, new { lang_tag = "en" });
        IEnumerable<JsonElement> events = Items(news, "featureNews").Concat(Items(news, "news")).Where(item => Number(item, "newsCategory") == EVENT_NEWS);
        // Single is the heart of the test: a preview or an ended event listed beside the running
        // one would make two.
        Assert.Equal(Texts["en"][expected], Text(Assert.Single(events), "title"));
    }

    [Fact]
    public async Task An_offer_that_a_player_has_outgrown_gives_way_to_the_next_one()
    {
        // An item pushed with this end time is a withdrawal, not an offer to show.
        const int GONE = 1;
        ScriptedPlayer player = await NewPlayer(trophies: 0);
        Server.MoveClock(TimeSpan.FromDays(7));
        using RealTimeClient socket = await RealTimeClient.Connect(Server.Address, await player.Login());
        // Subscribed before the first fetch, so no change can fall between the list and the
        // pushes.
        await socket.Ask(new { id = 2, op = "sub", ch = new[] { Channels.User(player.UserId) } });
        List<int> shown = await Fetch();

        await Change(player, static state => state.Played.Tier = 4);
        Server.MoveClock(TimeSpan.FromMinutes(1));
        // Two pushes are expected, the withdrawal of the old offer and the new one, in either
        // order.
        JsonElement[] sent = [await Receive(), await Receive()];
        shown.AddRange(sent.Select(static item => Number(item, "id")));
        // Removes the withdrawn id wherever it stands, including the copy just added. For example,
        // 5 and 7 with pushes "5 gone" and "9" become 5, 7, 5, 9 and then 7, 9.
        shown.RemoveAll(id => sent.Any(item => Number(item, "id") == id && Number(item, "endTime") == GONE));
        Assert.Equal((await Fetch()).Order(), shown.Order());

        async Task<List<int>> Fetch()
        {
            JsonElement news = await player.Send(Routes.NEWS_GET, new { lang_tag = "en" });
            return [.. Items(news, "featureNews").Concat(Items(news, "news")).Select(static item => Number(item, "id"))];
        }

        // The payload's "data" is a string that itself holds JSON, hence the second parse.
        async Task<JsonElement> Receive() => JsonElement.Parse(Text((await socket.Next()).GetProperty("msg"), "data"));
    }
}
