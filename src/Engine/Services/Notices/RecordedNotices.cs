namespace Ironvale.Engine;

/// <summary>Only keeps a list, so that tests, walks and developer runs leave no process behind.</summary>
public sealed class RecordedNotices : IDeviceNotices
{
    public List<DeviceNotice> Scheduled { get; } = [];

    public void Schedule(DeviceNotice notice) => Scheduled.Add(notice);

    public void CancelAll() => Scheduled.Clear();
}
