namespace Ironvale.Engine;

/// <summary>Shows notifications while the game is minimised or closed.</summary>
public interface IDeviceNotices
{
    void Schedule(DeviceNotice notice);

    /// <summary>Includes those of earlier runs.</summary>
    void CancelAll();
}
