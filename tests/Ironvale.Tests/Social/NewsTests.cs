using System.Text.Json;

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
        Server.MoveClock(Tables.Events.Get("Event_Derby")!.StartDateTime.AddHours(hoursAfterChange) - UnixTime.ToDate(Server.Clock.Now));
        await player.Login();

        JsonElement news = await player.Send(Routes.NEWS_GET, new { lang_tag = "en" });
        IEnumerable<JsonElement> events = Items(news, "featureNews").Concat(Items(news, "news")).Where(item => Number(item, "newsCategory") == EVENT_NEWS);
        Assert.Equal(Texts["en"][expected], Text(Assert.Single(events), "title"));
    }
}
