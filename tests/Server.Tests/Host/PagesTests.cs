using System.Net;

namespace Ironvale.Server.Tests;

public sealed class PagesTests : ServerTest
{
    [Theory]
    [InlineData("privacy?language=ja", "de", "<h1>プライバシー</h1>")]
    [InlineData("terms", "en;q=0.5, de-AT", "<h1>AGB</h1>")]
    [InlineData("help?language=xx", "", "<h1>How to play Ironvale</h1>")]
    public async Task A_page_is_shown_in_the_language_of_the_game_or_else_of_the_browser(string page, string accepted, string heading)
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        http.DefaultRequestHeaders.AcceptLanguage.ParseAdd(accepted);

        Assert.Contains(heading, await http.GetStringAsync("pages/" + page));
    }

    [Fact]
    public async Task Every_language_has_every_page_with_as_many_paragraphs_as_English()
    {
        using var http = new HttpClient { BaseAddress = Server.Address };
        foreach (string page in (string[])["privacy", "terms", "help", "update"])
        {
            string[] texts = await Task.WhenAll(Languages.Codes.Select(code => http.GetStringAsync($"pages/{page}?language={code}")));

            Assert.Single(texts.Select(static text => (text.Split("<p>").Length, text.Split("<li>").Length, text.Split("<tr>").Length)).Distinct());
            Assert.Equal(texts.Length, texts.Distinct().Count());
        }
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync("pages/frame")).StatusCode);
    }
}
