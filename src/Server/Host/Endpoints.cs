using System.Globalization;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>
/// The file from which a client learns all addresses. It keeps only their paths, because a proxy may hide how the client reached the server.
/// Games from before that need them complete, to find out that they must be updated.
/// </summary>
internal static class Endpoints
{
    public static Messages.Endpoint Make(HttpRequest request, ServerOptions options)
    {
        string address = $"{request.Scheme}://{request.Host}";
        return new Messages.Endpoint
        {
            AssetBundleLocation = $"{address}/content/v{options.ContentVersion}",
            GameServerLocation = address,
            UseEncryption = options.Key != null,
            VersionExpired = options.Build != 0 && !IsFrom(request, options.Build),
            MaintenanceMode = options.Maintenance,
            ELogs = true,
            PrivacyPolicyURL = $"{address}/pages/privacy",
            TermsURL = $"{address}/pages/terms",
            StorePageURL = $"{address}/pages/update",
        };
    }

    /// <summary>A game names its build in the path, as in "v12/debug.json".</summary>
    private static bool IsFrom(HttpRequest request, int build) =>
        request.Path.Value!.Contains(string.Create(CultureInfo.InvariantCulture, $"/v{build}/"), StringComparison.Ordinal);
}
