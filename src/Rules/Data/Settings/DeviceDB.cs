namespace Ironvale.Rules;

/// <summary>Graphics quality by graphics device.</summary>
public sealed class DeviceDB : DataBaseWithCollection<DeviceData, string>
{
    /// <summary>The row of the device's model, else the device's general row.</summary>
    public DeviceData? Get(string gpu, string model)
    {
        if (GetCollection(gpu) is not { } rows)
            return null;

        DeviceData? general = null;
        foreach (DeviceData row in rows)
        {
            if (row.ModelName.Length == 0)
                general = row;
            else if (model.StartsWith(row.ModelName, StringComparison.Ordinal))
                return row;
        }

        return general;
    }
}
