namespace Ironvale.Game;

/// <summary>Changes single values of the server's settings, which the log must show.</summary>
public static class EndpointExtensions
{
    extension(Endpoint endpoint)
    {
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

        public void OverrideMaintenanceMode(bool maintenance)
        {
            Log.Info($"[Endpoint] Overriding maintenance mode, prev: {endpoint.MaintenanceMode}, new: {maintenance}");
            endpoint.MaintenanceMode = maintenance;
        }
    }
}
