using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;

namespace Ironvale.Server;

/// <summary>The pages that the game opens in a browser, in the player's language: privacy, terms, help, and where to get another version.</summary>
internal static class Pages
{
    private static readonly string[] s_Names = ["privacy", "terms", "help", "update"];

    public static async Task Show(HttpContext context)
    {
        string? name = context.Request.RouteValues["name"] as string;
        if (!s_Names.Contains(name))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        string language = ChooseLanguage(context.Request);
        string page = await Read(language == Languages.ENGLISH ? name + ".html" : $"{name}.{language}.html");
        string frame = await Read("frame.html");
        context.Response.ContentType = "text/html; charset=utf-8";
        await context.Response.WriteAsync(frame.Replace("{language}", language).Replace("{page}", page));
    }

    /// <summary>The game names its language in the address; a browser that comes by itself lists what its user reads.</summary>
    private static string ChooseLanguage(HttpRequest request)
    {
        IEnumerable<string?> wishes = request.Query["language"]
            .Concat(request.GetTypedHeaders().AcceptLanguage.OrderByDescending(static wish => wish.Quality ?? 1).Select(static wish => wish.Value.Value));
        return wishes.Select(Find).FirstOrDefault(static found => found != null) ?? Languages.ENGLISH;
    }

    /// <summary>Any variety of a language will do: "de-AT" is shown in German.</summary>
    private static string? Find(string? wish) =>
        Languages.Codes.FirstOrDefault(code => code.Equals(wish, StringComparison.OrdinalIgnoreCase))
        ?? Languages.Codes.FirstOrDefault(code => code.Split('-')[0].Equals(wish?.Split('-')[0], StringComparison.OrdinalIgnoreCase));

    private static async Task<string> Read(string file)
    {
        using var reader = new StreamReader(typeof(Pages).Assembly.GetManifestResourceStream(file)!);
        return await reader.ReadToEndAsync();
    }
}
