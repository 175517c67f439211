namespace Ironvale.Game;

/// <summary>Looks up the camera limits for the current map.</summary>
public static class CameraZones
{
    /// <summary>Set by the game, whose modes know how much of their map can be seen.</summary>
    public static Func<CameraZone> FindCurrent { get; set; } = static () => CameraZone.None;

    /// <summary>Logs an error and returns null if the table has no entry.</summary>
    public static TopDownCameraData? GetCameraValues(this TopDownCameraDB cameras)
    {
        string zone = FindCurrent().ToString();
        if (cameras.TryGet(zone, out TopDownCameraData? values))
            return values;
        Log.Error($"TopDownCameraDB could not find camera values for {zone}. Ensure that it is setup properly in the CameraPositionData sheet");
        return null;
    }
}
