using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>The pages that the game opens in a browser: privacy, terms, help.</summary>
internal static class Pages
{
    private static readonly string[] s_Names = ["privacy", "terms", "help"];

    public static async Task Show(HttpContext context)
    {
        string? name = context.Request.RouteValues["name"] as string;
        if (!s_Names.Contains(name))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        context.Response.ContentType = "text/html; charset=utf-8";
        using Stream page = typeof(Pages).Assembly.GetManifestResourceStream(name + ".html")!;
        await page.CopyToAsync(context.Response.Body);
    }
}
