/*
 * Edits an Endpoint in place. EndpointManager calls PlaceOn first, with the address the endpoint
 * was fetched from or, for a pushed one, the current game server's, and only then compares or
 * adopts it. The overrides replace single values later and log first, since assigning discards the
 * previous value.
 */
namespace Ironvale.Game;

/// <summary>Changes the server's settings. The log must show every override of a single one.</summary>
public static class EndpointExtensions
{
    extension(Endpoint endpoint)
    {
        /// <summary>Completes all addresses; see <see cref="ServerAddress"/>.</summary>
        public void PlaceOn(Uri server)
        {
            endpoint.AssetBundleLocation = ServerAddress.Locate(server, endpoint.AssetBundleLocation);
            endpoint.GameServerLocation = ServerAddress.Locate(server, endpoint.GameServerLocation);
            endpoint.PrivacyPolicyURL = ServerAddress.Locate(server, endpoint.PrivacyPolicyURL);
            endpoint.TermsURL = ServerAddress.Locate(server, endpoint.TermsURL);
            endpoint.StorePageURL = ServerAddress.Locate(server, endpoint.StorePageURL);
        }

        // Stored as given, without ServerAddress, so pass a complete location; EndpointManager
        // derives it from the placed one, turning ".../v12" into ".../v15".
        public void OverrideBundleLocation(string location)
        {
            Log.Info($"[Endpoint] Overriding AB location, prev: {endpoint.AssetBundleLocation}, new: {location}");
            endpoint.AssetBundleLocation = location;
        }

        public void OverrideGameServerLocation(string location)
        {
            Log.Info($"[Endpoint] Overriding GS location, prev: {endpoint.GameServerLocation}, new: {location}");
            endpoint.GameServerLocation = location;
        }

        // Clearing the flag lets HandleEndpointReceived go on to its version checks.
        public void OverrideMaintenanceMode(bool maintenance)
        {
            Log.Info($"[Endpoint] Overriding maintenance mode, prev: {endpoint.MaintenanceMode}, new: {maintenance}");
            endpoint.MaintenanceMode = maintenance;
        }
    }
}
