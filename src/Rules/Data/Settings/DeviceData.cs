namespace Ironvale.Rules;

/// <summary>The drawing quality that a graphics device starts with.</summary>
[Sheet("DeviceData")]
public sealed class DeviceData : IDataDictItem<string>
{
    public string GPUName = "";

    /// <summary>Beginning of the device's model name; empty for any.</summary>
    public string ModelName = "";
    public DeviceQuality Quality;

    public string GetID() => GPUName;
}
