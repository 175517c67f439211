/*
 * Connects the server's URLs to their handlers at startup and sorts requests without a session
 * into budgets by the same path prefixes. A request is first tried as a content file, then matched
 * to a route; a POST that no other route takes goes to the gateway, and such a GET gets 404.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.StaticFiles;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.FileProviders;

namespace Ironvale.Server;

/// <summary>Maps the server's fixed URLs. Every other POST is a game request.</summary>
internal static class Addresses
{
    private const string CONTENT = "/content", SOCKET = "/rt", LOGS = "/elogs", RECORDS = "/records", REPLAY_FILES = "/replay/file";

    /// <summary>The budget of a request that has no session.</summary>
    public static Budget BudgetOf(HttpRequest request)
    {
        // Whole segments are compared: /content/v5/a matches /content, but /contents does not.
        PathString path = request.Path;
        if (path.StartsWithSegments(CONTENT) || path.StartsWithSegments(REPLAY_FILES))
            return Budget.Downloads;
        if (path.StartsWithSegments(LOGS) || path.StartsWithSegments(RECORDS))
            return Budget.Logs;
        return path.StartsWithSegments(SOCKET) ? Budget.Sockets : Budget.Anonymous;
    }

    /// <summary>
    /// UseRouting is called explicitly because WebApplication would otherwise route first, and the
    /// static file middleware passes over requests that already have an endpoint.
    /// </summary>
    public static void Map(WebApplication app, ServerOptions options)
    {
        if (options.ContentFolder != null)
            app.UseStaticFiles(Content(options.ContentFolder, options.ContentVersion));
        // Static files must come before the catch-all routes below.
        app.UseRouting();

        var gateway = app.Services.GetRequiredService<Gateway>();
        var hub = app.Services.GetRequiredService<Hub>();
        var sinks = app.Services.GetRequiredService<Sinks>();
        // The rest of the path may name the game's build, which Endpoints.Make compares with the
        // server's.
        app.MapGet("/endpoints/{**file}", context => Send(context, Endpoints.Make(context.Request, options)));
        app.MapGet(SOCKET, hub.Connect);
        app.MapPost(LOGS + "/elogs-save.php", sinks.SaveLog);
        app.MapGet(LOGS + "/elogs-view-temp2.php", sinks.ShowLog);
        app.MapPost(RECORDS + "/{stream}", sinks.SaveRecords);
        app.MapGet("/region", context => Send(context, SystemRegion.Describe()));
        app.MapGet("/pages/{name}", Pages.Show);
        app.MapGet(REPLAY_FILES + "/{token}", app.Services.GetRequiredService<Replays>().Send);
        // Without this route, a POST to /dev/clock goes to the gateway like a game request.
        if (options.Developer)
            app.MapPost("/dev/clock", app.Services.GetRequiredService<ClockControl>().Set);
        app.MapPost("/{**path}", gateway.Handle);
        app.MapGet("/{**path}", context =>
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return Task.CompletedTask;
        });
    }

    private static Task Send(HttpContext context, object response)
    {
        context.Response.ContentType = "application/json; charset=utf-8";
        return context.Response.WriteAsync(MessageJson.Write(response));
    }

    /// <summary>
    /// The path must match the AssetBundleLocation that Endpoints sends, such as /content/v5 for
    /// version 5. With the empty type map every file is of unknown type, so ServeUnknownFileTypes
    /// is needed for it to be sent at all.
    /// </summary>
    private static StaticFileOptions Content(string folder, int version) => new()
    {
        RequestPath = $"{CONTENT}/v{version}",
        FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)),
        ContentTypeProvider = new FileExtensionContentTypeProvider(new Dictionary<string, string>()),
        DefaultContentType = "application/octet-stream",
        ServeUnknownFileTypes = true,
    };
}
