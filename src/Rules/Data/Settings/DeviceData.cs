namespace Ironvale.Rules;

/// <summary>The default graphics quality of a graphics device.</summary>
[Sheet("DeviceData")]
public sealed class DeviceData : IDataDictItem<string>
{
    public string GPUName = "";

    /// <summary>A prefix of the device's model name; empty matches any.</summary>
    public string ModelName = "";
    public DeviceQuality Quality;

    public string GetID() => GPUName;
}
